/*
 * Builds the POST calls that feed the glutton, start his digesting and claim what he made. The
 * base class fixes method, keeping and route frame; a subclass adds its last route word and, for
 * feeding, the parameters.
 */
namespace Tarvello;

public abstract class GluttonyRequest(Action<RequestResponse?>? onFinish) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public sealed override Method GetMethod() => Method.Post;

    /// <summary>
    /// Gives "/users/gluttony/insert/", for example. GluttonyFeature subscribes to the insert and
    /// claim answers by these exact strings, slashes included, so change both together.
    /// </summary>
    public sealed override string Route() => "/users/gluttony/" + MethodPath() + "/";

    protected abstract string MethodPath();
}

public sealed class UsersGluttonyInsertRequest(int itemId, double amount, Action<RequestResponse?>? onFinish = null) : GluttonyRequest(onFinish)
{
    /// <summary>The server looks at the player's level, which it may not know yet.</summary>
    public override bool IsSaveRequired() => true;

    /// <summary>
    /// Halves go to the even neighbour: 2.5 is sent as 2, 3.5 as 4.
    /// </summary>
    public override Params GetParams() => new() { ["itemId"] = Text(itemId), ["amount"] = Text(Math.Round(amount, MidpointRounding.ToEven)) };

    protected override string MethodPath() => "insert";
}

public sealed class UsersGluttonyStartWorkingRequest(Action<RequestResponse?>? onFinish = null) : GluttonyRequest(onFinish)
{
    protected override string MethodPath() => "startWorking";
}

public sealed class UsersGluttonyClaimRequest(Action<RequestResponse?>? onFinish = null) : GluttonyRequest(onFinish)
{
    protected override string MethodPath() => "claim";
}
