/*
 * Describes the server call that fetches only missing articles, along with its body and answer.
 * The caller passes the time of its last news and the checksums it holds; these are serialized
 * into one text, which GetParams adds as a single parameter. The address grows by inheritance,
 * each class appending its piece to the base path.
 */
using Fellwright;

namespace OrrisKit
{
    public enum DownloadNewsResponseStatus
    {
        Unknown = 0,

        /// <summary>The caller's articles are the newest.</summary>
        Fresh = 1,
        Downloaded = 2,
    }

    /// <summary>The answer to <see cref="Requests.DownloadNewsesRequest"/>.</summary>
    public sealed class DownloadNewsRequestResponseModel
    {
        public DownloadNewsResponseStatus Status { get; set; }

        public List<NewsModel>? News { get; set; }

        public double NewsUpdateTs { get; set; }
    }

    public sealed class NewsesRequestBodyModel
    {
        public double LastNewsTimestamp { get; set; }

        public List<NewsChecksumModel> Checksums { get; set; } = [];
    }
}

namespace OrrisKit.Requests
{
    public abstract class BaseNewsRequest : OrriskitApiRequest
    {
        public override string Path() => base.Path() + "/newsSystem";

        public override HttpSendMethodType GetMethodType() => HttpSendMethodType.Post;
    }

    /// <summary>Asks only for articles that the caller doesn't have. The news system takes the whole feed as a configuration instead.</summary>
    public sealed class DownloadNewsesRequest(double lastNewsTimestamp, List<NewsChecksumModel>? checksums = null) : BaseNewsRequest
    {
        /// <summary>
        /// Serialized once, at construction, so later changes to the caller's list don't reach the
        /// request. No checksums are sent as an empty list, not as null.
        /// </summary>
        private readonly string _requestModel = GameMaster.Serializer.Serialize(
            new NewsesRequestBodyModel { LastNewsTimestamp = lastNewsTimestamp, Checksums = checksums ?? [] }, false);

        public override string Path() => base.Path() + "/download";

        public override Dictionary<string, string> GetParams()
        {
            // The base may have no parameters at all; otherwise its own are kept and this one is
            // added.
            var parameters = base.GetParams() ?? [];
            parameters["requestModel"] = _requestModel;
            return parameters;
        }
    }
}
