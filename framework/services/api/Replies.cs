using System.Globalization;

namespace OrrisKit;

/// <summary>0 stands for every other code, and for no answer at all.</summary>
public enum HttpResponseStatus
{
    Ok = 200,
    Unauthorized = 403,
    Error = 500,
    Maintenance = 503,
}

public class BasicRequestResponseModel
{
    /// <summary>The sign-in's token has ended or soon will.</summary>
    public bool RefreshToken { get; set; }

    public HttpResponseStatus Status { get; set; }

    public string? WWWError { get; set; }
}

/// <summary>The body of every successful answer.</summary>
public class ApiResponseModel : BasicRequestResponseModel
{
    /// <summary>The server's time in Unix seconds.</summary>
    public double Ts { get; set; }

    /// <summary>JSON, or a number written as text.</summary>
    public string? Data { get; set; }

    /// <summary>0 for anything but a whole number.</summary>
    public int GetData() => int.TryParse(Data, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public T? GetData<T>() => GameMaster.Serializer.Deserialize<T>(Data);
}

/// <summary>What became of a request.</summary>
public sealed class RequestResponseModel : BasicRequestResponseModel
{
    /// <summary>Only after a success.</summary>
    public ApiResponseModel? ApiResponse { get; set; }
}

public interface INetworkManagerParser<T>
{
    /// <summary>True when the answer is a success that can be read; the reply is there in either case.</summary>
    bool Parse(string? text, WebCall call, out T reply);
}

public sealed class ResponseModelParser : INetworkManagerParser<RequestResponseModel>
{
    private const string TokenHasEnded = "Firebase ID token has expired";

    /// <summary>The year 9999: what lies beyond is no time.</summary>
    private const double LastMoment = 253_402_300_799;

    public bool Parse(string? text, WebCall call, out RequestResponseModel reply)
    {
        reply = new RequestResponseModel { Status = Enum.IsDefined((HttpResponseStatus)call.Code) ? (HttpResponseStatus)call.Code : 0 };
        switch (reply.Status)
        {
            case HttpResponseStatus.Ok:
                return Read(text, reply);
            case HttpResponseStatus.Error:
                reply.WWWError = call.Error;
                return false;
            case HttpResponseStatus.Unauthorized:
                reply.RefreshToken = text?.Contains(TokenHasEnded, StringComparison.Ordinal) == true;
                return false;
            default:
                return false;
        }
    }

    private static bool Read(string? text, RequestResponseModel reply)
    {
        try
        {
            reply.ApiResponse = GameMaster.Serializer.Deserialize<ApiResponseModel>(text) ?? throw new FormatException("parsed response is null");
            if (reply.ApiResponse.Ts is > 0 and < LastMoment)
                Timer.UpdateServerTimestamp(reply.ApiResponse.Ts);
            return true;
        }
        catch (Exception exception)
        {
            reply.Status = HttpResponseStatus.Error;
            reply.WWWError = $"Wasn't able to parse api response even if request from api is successful ${exception.Message}";
            return false;
        }
    }
}
