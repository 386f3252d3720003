using System.Globalization;
using Tarvello.Contract;

namespace Tarvello.Benchmarks;

/// <summary>Answers the one call on which the pace depends: experience past the last level becomes extra levels, by the server's own rule.</summary>
internal sealed class ServerStandIn : INetworkManager
{
    public void Send(Request request)
    {
        if (request is not ReportScoreRequest || GameManager.Backend.LoggedInUser is not { } user)
            return;
        var said = request.GetParams()!;
        var config = GameManager.Config;
        user.Data.ExtraExperience += ExtraExperienceRule.Gain(
            Number("score"), Number("powder"), Number("extraExpModifier"), config.LevelThresholds!, config.ExperiencePerWatt);
        user.Refresh();

        double Number(string name) => double.Parse(said[name]!, CultureInfo.InvariantCulture);
    }

    public void SendOnceDelayed(string id, int seconds, Request request)
    {
    }

    public void Loop()
    {
    }
}
