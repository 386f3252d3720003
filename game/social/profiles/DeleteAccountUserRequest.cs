namespace Tarvello;

/// <summary>Shows the token of the sign-in, so that nobody can delete another's account.</summary>
public sealed class DeleteAccountUserRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "/users/delete";

    public override Params GetHeaders()
    {
        var headers = base.GetHeaders();
        headers["token"] = GameMaster.Firebase.Auth.Token;
        return headers;
    }
}
