/*
 * Covers two small data objects: the daily login, with its claim, its index and its waiting time,
 * and the Bezier path, which rebuilds its curves from a new model. The login is tested through
 * Week, a subclass with seven empty rewards, and time moves through the TestGame's manual clock.
 */
using System.Numerics;
using OrrisKit.DataObjects;

namespace OrrisKit.Tests;

public sealed class DailyLoginTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ADayCanBeClaimedOnceAndAfterTheLastOneItBeginsAnew()
    {
        // Six of seven days are claimed, so the index is 6, the last; one more claim wraps it to
        // 0.
        var login = new Week(new DailyLoginSaveModel { NumberOfClaimedDays = 6 });
        Assert.Equal((false, 6), (login.IsTodayClaimed, login.CurrentIndex));
        login.MarkAsClaimed();
        Assert.Equal((true, 0), (login.IsTodayClaimed, login.CurrentIndex));
        // The claim still holds after 82799 seconds and has ended at 82801, which puts the limit
        // at about 23 hours.
        _game.Clock.Advance(82799);
        Assert.True(login.IsTodayClaimed);
        _game.Clock.Advance(2);
        Assert.False(login.IsTodayClaimed);
        // Without a model the day counts as claimed.
        Assert.True(new Week(null).IsTodayClaimed);
    }

    [Fact]
    public void APathTakesItsCurvesAnew()
    {
        var path = new BezierPath(new BezierPathModel { Curves = [Curve(4), Curve(4)] });
        Assert.Equal([4, 4], path.Curves.Select(static curve => curve.Points.Count));
        Assert.Equal(new Vector3(3, 0, 1), path.Curves[1].Points[3]);
        path.Refresh(new BezierPathModel { Curves = [Curve(2)] });
        Assert.Equal(2, Assert.Single(path.Curves).Points.Count);

        static BezierCurveModel Curve(int points) => new() { Points = [.. Enumerable.Range(0, points).Select(static i => (SerializableVector3)new Vector3(i, 0, 1))] };
    }

    private sealed class Week(DailyLoginSaveModel? model) : DailyLogin(model, true)
    {
        public override DailyLoginRewardsConfig Config { get; } = new() { DayRewards = [.. Enumerable.Range(0, 7).Select(static _ => new DailyLoginRewardModel())] };

        public override bool Claim() => false;
    }
}
