/*
 * Gets other players' profiles from a cache by user id, and from the server when they are missing
 * there or too old. GetProfile and GetProfiles both try TryGetCachedProfile first, ask for the
 * rest and put each answer into the cache through GetAndCacheSafeUser. Renew takes the same way
 * for profiles that came with other answers. The age of an entry is counted in server time from
 * the moment it was stored.
 */
using System.Diagnostics.CodeAnalysis;

namespace TarvelLogic;

/// <summary>Other players' profiles. Each is kept for a while, since lists ask for the same ones again and again.</summary>
public sealed partial class Users
{
    private readonly Dictionary<string, CachedSafeUser> _usersCache = [];

    /// <param name="onFinish">Gets none when the player can't be had.</param>
    public async void GetProfile(string userId, Action<SafeUser?>? onFinish, bool withAlerts)
    {
        if (TryGetCachedProfile(userId, out var cached))
        {
            onFinish?.Invoke(cached);
            return;
        }

        // A known profile has been handed over before this, within the caller's own call; from
        // here on onFinish comes later.
        var reply = await new GetProfileRequest(userId).AskAloneAsync();
        var isAnswered = reply is { Status: ResponseStatus.Ok };
        // An Ok with an empty body counts as no profile, so the alert then speaks of the profile
        // and not of the connection.
        var profile = isAnswered && !string.IsNullOrEmpty(reply!.RawData) ? reply.GetData<SafeUserModel>() : null;
        if (profile == null && withAlerts)
            AlertManager.Show(isAnswered ? "ALERT_CANT_GET_PROFILE" : "WE_CANT_CONNECT_TO_SERVER");
        onFinish?.Invoke(profile == null ? null : GetAndCacheSafeUser(profile));
    }

    /// <param name="onFinish">Gets those that could be had: first the known ones, from the last to the first.</param>
    public async void GetProfiles(List<string> ids, Action<List<SafeUser>>? onFinish, bool withAlerts)
    {
        var (found, missing) = (new List<SafeUser>(), new List<string>());
        // Running backwards turns the known ones round, while Insert(0) keeps the missing in the
        // order asked. Of a, b, c, d with b and d known, found is d, b and missing is a, c.
        for (var i = ids.Count - 1; i >= 0; i--)
        {
            if (TryGetCachedProfile(ids[i], out var cached))
                found.Add(cached);
            else
                missing.Insert(0, ids[i]);
        }

        if (missing.Count > 0)
        {
            var reply = await new GetSafeUsersRequest(missing).AskAloneAsync();
            var isAnswered = reply is { Status: ResponseStatus.Ok };
            found.AddRange((isAnswered ? reply!.GetData<List<SafeUserModel>>() ?? [] : []).ConvertAll(GetAndCacheSafeUser));
            // After an answer there is an alert only when the list is wholly empty. If some were
            // known or came, the absent ones are passed over silently.
            if (withAlerts && (!isAnswered || found.Count == 0))
                AlertManager.Show(isAnswered ? "ALERT_CANT_GET_PROFILES" : "WE_CANT_CONNECT_TO_SERVER");
        }

        onFinish?.Invoke(found);
    }

    public bool TryGetCachedProfile(string id, [NotNullWhen(true)] out SafeUser? cachedUser)
    {
        if (_usersCache.TryGetValue(id, out var cached) && cached.IsValid)
        {
            cachedUser = cached.User;
            return true;
        }

        // Reached also when there is no entry, where Remove does nothing. An entry that is too old
        // goes only when somebody asks for it.
        _usersCache.Remove(id);
        cachedUser = null;
        return false;
    }

    public SafeUser GetAndCacheSafeUser(SafeUserModel requestedProfile)
    {
        var user = new SafeUser(requestedProfile);
        // Replaces an older entry, and its time begins anew.
        _usersCache[user.UserId] = new CachedSafeUser(user);
        return user;
    }

    /// <summary>Profiles that came along with something else: what is kept of these players is older.</summary>
    internal void Renew(List<SafeUserModel> profiles)
    {
        foreach (var profile in profiles)
        {
            // Players whom nobody has looked up aren't added, so the cache doesn't grow by whole
            // lists. An entry that is too old but still there becomes valid again.
            if (_usersCache.ContainsKey(profile.UserId))
                GetAndCacheSafeUser(profile);
        }
    }

    public sealed class CachedSafeUser(SafeUser user)
    {
        private const double SecondsKept = 60;

        private readonly double _timestamp = Timer.ServerTimestamp();

        public SafeUser User => user;

        /// <summary>
        /// After exactly 60 seconds it is still valid.
        /// </summary>
        public bool IsValid => Timer.ServerTimestamp() - _timestamp <= SecondsKept;
    }
}
