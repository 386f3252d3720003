using OrrisKit;

namespace Orriskit
{
    /// <summary>Asks whether someone has an account with this provider.</summary>
    public sealed class CheckProviderRequest(string provider, string socialUserId) : OrriskitApiRequest
    {
        public override string Path() => base.Path() + "/users/checkIfUserWithCredentialProviderExist";

        public override HttpSendMethodType GetMethodType() => HttpSendMethodType.Post;

        public override Dictionary<string, string> GetParams() => new() { ["provider"] = provider, ["uid"] = socialUserId };
    }
}

namespace Fellwright
{
    /// <summary>The answer to <see cref="Orriskit.CheckProviderRequest"/>.</summary>
    public sealed record CheckAuthProviderModel
    {
        public bool Exist { get; init; }

        public string? Message { get; init; }
    }
}

namespace OrrisKit
{
    /// <summary>Deletes the account of whoever is signed in.</summary>
    public sealed class DeleteUserRequest : OrriskitApiRequest
    {
        public override string Path() => base.Path() + "/users/delete";

        public override HttpSendMethodType GetMethodType() => HttpSendMethodType.Post;

        public override Dictionary<string, string> GetParams() => [];
    }
}
