using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace TarvelLogic;

/// <summary>
/// Any answer may carry fresh copies of what the server keeps. They are in place before the caller sees the answer, each in a
/// guard of its own: a screen that fails over one of them costs none of the others. Each <see cref="Feature"/> says in its
/// constructor what it does with its record:
/// <code>public MineFeature() => Carried.On&lt;HellMineModel&gt;("hellMine", static mine => GameManager.Backend.HellMine.Refresh(mine));</code>
/// </summary>
public static class Carried
{
    /// <summary>The records that have a member of their own in the answer, in its order; they are taken over in this order too.</summary>
    private static readonly (string Name, PropertyInfo Member)[] Members =
    [
        .. typeof(RequestResponse).GetProperties()
            .Select(static member => (member.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? "", member))
            .Where(static entry => entry.Item1.Length > 0),
    ];

    private static readonly Dictionary<string, Action<object, bool>> Takers = [];

    static Carried()
    {
        Takers["user"] = static (model, isQuiet) => TakeUser((UserModel)model, isQuiet);
        On<RewardModel>("reward", static reward =>
        {
            new BackendReward(reward).Claim(1);
            EventManager.OnItemListRefresh.Invoke();
        });
    }

    /// <param name="name">The record's name in the answer. A later call for the same name replaces the earlier one.</param>
    public static void On<T>(string name, Action<T> take) where T : class => Takers[name] = (record, _) =>
    {
        if ((record is JToken json ? GameMaster.Serializer.Deserialize<T>(json.ToString()) : record as T) is { } model)
            take(model);
    };

    internal static void Apply(Request request, RequestResponse? reply) => Apply(reply, request.Route(), request.IsUserUpdateEventDisabled());

    /// <param name="source">Where it comes from, for the log.</param>
    internal static void Apply(RequestResponse? reply, string source, bool isQuiet = false)
    {
        if (reply == null || !string.IsNullOrEmpty(reply.Alert))
            return;
        foreach (var (name, member) in Members)
            Take(name, member.GetValue(reply), source, isQuiet);
        if (reply.Others is { } others)
        {
            foreach (var (name, json) in others)
                Take(name, json, source, isQuiet);
        }

        if (reply.IsAccountDeleted)
            AccountEnd.Forget();
    }

    private static void Take(string name, object? record, string source, bool isQuiet)
    {
        if (record == null || !Takers.TryGetValue(name, out var take))
            return;
        try
        {
            take(record, isQuiet);
        }
        catch (Exception exception)
        {
            Log.Exception($"The \"{name}\" that {source} brought was not taken over whole: {exception}");
        }
    }

    /// <summary>Answers may overtake each other, so an older record than the held one is not news. What the record leaves out is unchanged.</summary>
    private static void TakeUser(UserModel model, bool isQuiet)
    {
        var backend = GameManager.Backend;
        var isNews = backend.IsNews(model);
        if (backend.LoggedInUser is not { } user)
        {
            backend.LoggedInUser = new User(model);
            EventManager.OnItemListRefresh.Invoke();
            return;
        }

        if (!isNews)
            return;
        model.Save ??= user.Save;
        model.Stats ??= user.Stats;
        model.YesterdayStats ??= user.YesterdayStats;
        user.EnableUpdateEvent(!isQuiet);
        try
        {
            user.Refresh(model);
        }
        finally
        {
            user.EnableUpdateEvent(true);
        }

        EventManager.OnItemListRefresh.Invoke();
    }
}
