/*
 * Keeps one mine per player as JSON in a table row, while stamina, the present floor and the
 * mine's end stand in the player's profile. A visit puts today's mine in place, and digging and
 * going down rely on that. Both pass through Enter, which refuses or brings stamina up to date,
 * then change the loaded field and store it again. What the player is shown is built from the same
 * row, without the hidden rewards.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// The mine below the world. Each day all players get another one; where its treasures lie differs for each, and only the server
/// knows it.
/// </summary>
internal sealed class Mines(SharedContent content, ItemCatalogue items, SkillBounds skills, Events events) : IFeature
{
    /// <summary>
    /// MineDrops picks the crystal by this number from a table of four, so the two must grow
    /// together.
    /// </summary>
    private const int Types = 4;

    private const int PotionsForVideo = 3;
    private const double SecondsBetweenVideos = 21600;

    private readonly Lazy<HellMineConfigModel> _config = new(() => content.Record<HellMineConfigModel>("hell_mine_config"));
    private readonly Lazy<SoulOfTheGodConfigModel> _soul = new(() => content.Record<SoulOfTheGodConfigModel>("soul_config"));

    public IEnumerable<SchemaStep> Schema =>
    [
        new("mines 1", "create table mines (user text primary key references users on delete cascade, field text not null) without rowid"),
    ];

    public void Map(Api api)
    {
        api.Get("users/hellMineAction", Dig);
        api.Get("users/hellMineGoDown", GoDown);
        api.Post("users/useStaminaPotion", UsePotion);
        api.Get("users/hellMineRefresh", _ => Reply.Of(_config.Value, Carry.HellMine | Carry.User));
        api.Get("users/eventsProgress/staminaPotCollected", CountPotions);
        api.OnVisit(OpenTodaysMine);
        api.Fill(Carry.HellMine, Show);
        api.Fill(Carry.User, (call, _) => Recover(call));
        api.Each(Period.Day, "mine floors", ForgetFloors);
    }

    private Reply Dig(Call call)
    {
        // Enter has counted up the stamina by now, so the check for 0 below sees the present
        // value. All refusals come before Tire, so a refused blow costs nothing.
        var (user, field) = Enter(call);
        var place = PlaceOf(call, field);
        var cell = field.Cells[place];
        var bonus = call.Fields.Modifier("catalystDropModifier", skills.Most("CatalystDropModifier")) + Soul(user, SoulOfTheGodEnhanceType.CatalystDropChance);
        if (!cell.IsActive || cell.Left == 0)
            throw Refusal.Conflict("There is nothing left to dig.").With(Carry.HellMine | Carry.User);
        if (user.Stamina == 0)
            throw Refusal.Conflict("There is no stamina left.").With(Carry.User);

        Tire(call);
        // Floor 0 means that nobody has dug in this mine yet; the first blow reaches floor 1 and
        // enters it in the scores.
        if (user.MineFloor == 0)
            Reach(call, 1);
        // Arguments are evaluated before the call, so Hit has already lowered cell.Left when Of
        // looks at it. That is how the last blow, and no earlier one, brings out the hidden
        // reward.
        var found = new MineDrops(_config.Value, _soul.Value).Of(cell, cell.Hit(), TypeOf(call.Now), user.MineFloor, bonus, call.Luck);
        if (cell.Left == 0)
            foreach (var item in events.HiddenInMine(call))
                found[item.TemplateId] = found.GetValueOrDefault(item.TemplateId) + item.Amount;
        // The field was read from JSON as a copy of its own; without this the blow would be
        // forgotten.
        Store(call, field);
        return Reply.Of(new FieldSlotPerformedActionResultModel
        {
            Reward = found.Count == 0 ? null : items.Grant(call.Player, found, call.Now),
            FieldSlot = field.Show(place),
        }, Carry.User);
    }

    /// <summary>Who has found the way down can always take it: it costs a point of stamina only if there is one.</summary>
    private Reply GoDown(Call call)
    {
        var (user, field) = Enter(call);
        if (!field.Show(PlaceOf(call, field)).IsEntrance)
            throw Refusal.Conflict("There is no way down.").With(Carry.HellMine | Carry.User);
        if (user.Stamina > 0)
            Tire(call);
        Reach(call, user.MineFloor + 1);
        // Ids go on where the old floor ended: cells 1 to 30 are followed by 31. A late blow with
        // an old id then falls below FirstSlotId, and PlaceOf refuses it.
        var below = MineField.Create(_config.Value, user.MineFloor, field.NextSlotId, call.Luck);
        // The mine of the other day moves along, or a clock set right could not bring it back.
        below.Before = field.Before;
        Store(call, below);
        return new Reply(Carry: Carry.HellMine | Carry.User);
    }

    private Reply UsePotion(Call call)
    {
        RefuseBanned(call.Player);
        SavedItems.Use(call, SavedItems.StaminaPotion);
        Recover(call);
        // Fills up, but takes nothing from a player who has more: 12 of 10 stays 12.
        call.Player.User.Stamina = Math.Max(call.Player.User.Stamina, MostStamina(call.Player.User));
        return new Reply(Carry: Carry.User);
    }

    /// <summary>The game tells it after each video. One that tells it more often has watched no more.</summary>
    private static Reply CountPotions(Call call)
    {
        // A minute of grace: 21540 seconds are enough. The absolute difference lets a time noted
        // far in the future by a wrong clock count as long ago, instead of blocking until then.
        if (Math.Abs(call.Now - call.Player.PotionVideoTs) < SecondsBetweenVideos - 60)
            return new Reply();
        call.Player.PotionVideoTs = call.Now;
        call.Count(EventCounter.CollectedStaminaPots, PotionsForVideo);
        return new Reply();
    }

    private (UserModel User, MineField Field) Enter(Call call)
    {
        RefuseBanned(call.Player);
        // Closed for the last seconds of the day, shortly before the next mine takes its place.
        if (call.Now >= FinishOf(call.Now) - MineRule.SecondsClosed)
            throw Refusal.Conflict("The mine is closed.").With(Carry.HellMine);
        Recover(call);
        return (call.Player.User, Find(call) ?? throw new InvalidOperationException("Each visit sees to it that there is a mine."));
    }

    private static void RefuseBanned(Player player)
    {
        if (player.IsBanned)
            throw Refusal.Conflict("Banned players stay above.");
    }

    /// <summary>Whoever still sees an older field gets the present one, and has lost nothing.</summary>
    private static int PlaceOf(Call call, MineField field) =>
        call.Fields.Whole("slotId") - field.FirstSlotId is >= 0 and var place && place < field.Cells.Count
            ? place
            : throw Refusal.Conflict("This field is gone.").With(Carry.HellMine | Carry.User);

    private void Tire(Call call)
    {
        var user = call.Player.User;
        // At full stamina no time was running, so it starts with this point. Below that the old
        // time stays, or each blow would throw away what has been waited for the next point.
        // Callers see to it that there is a point to take.
        if (user.Stamina >= MostStamina(user))
            user.StaminaIncomeTs = call.Now;
        user.Stamina--;
        call.Count(EventCounter.UsedStamina);
    }

    private static void Reach(Call call, int floor)
    {
        call.Player.User.MineFloor = floor;
        Scores.Set(call, Scores.Mine, floor);
    }

    private void OpenTodaysMine(Call call)
    {
        var (player, today) = (call.Player, FinishOf(call.Now));
        // Noted by a wrong clock. What is set right here stays so, also when the call is refused.
        if (player.User.StaminaIncomeTs > call.Now)
            Recover(call);
        // The end of the day serves as the mine's name, so a second visit on the same day changes
        // nothing. Without any plan MineField.Create would have no last one to fall back on.
        if (player.MineFinishTs == today || _config.Value.ListOfSlotGenerationsConfig.Count == 0)
            return;
        var left = Find(call);
        // A clock that was on another day for a while finds today's mine as it was left.
        var mine = left?.Before is { } before && before.FinishTs == today ? before : MineField.Create(_config.Value, 1, left?.NextSlotId ?? 1, call.Luck);
        // The mine that is put aside takes its end and floor along from the profile. Its own
        // Before is dropped, so the row holds two mines at most. Example: today's mine at floor 3
        // is put aside by a clock a day ahead; when the clock is right again, it returns with
        // floor 3.
        if (left != null)
            (left.FinishTs, left.Floor, left.Before) = (player.MineFinishTs, player.User.MineFloor, null);
        mine.Before = left;
        (player.MineFinishTs, player.User.MineFloor) = (today, mine.Floor);
        Store(call, mine);
        call.Carry(Carry.HellMine | Carry.User);
    }

    /// <summary>Whoever stays away keeps no floor of a mine that is gone.</summary>
    private static void ForgetFloors(Call call)
    {
        // Must come before the scores are cleared, because they tell whose floor is to be reset.
        call.Connection.Run("update profiles set profile = json_set(profile, '$.MineFloor', 0) where user in (select user from scores where kind = $1)", Scores.Mine);
        Scores.Clear(call, Scores.Mine);
    }

    /// <summary>Yesterday's is never shown: today's comes with the first call that may change something.</summary>
    private static void Show(Call call, RequestResponse envelope)
    {
        if (call.Player.MineFinishTs <= call.Now || Find(call) is not { } field)
            return;
        // Only what MineField.Show gives leaves the server: neither the tier of a cell nor a
        // covered entrance.
        envelope.HellMine = new HellMineModel
        {
            FieldSlots = [.. field.Cells.Select((_, place) => field.Show(place))],
            MineType = TypeOf(call.Now),
            FinishTs = call.Player.MineFinishTs,
        };
    }

    /// <summary>Nobody's stamina is counted up while he is away: it follows from the time.</summary>
    private void Recover(Call call)
    {
        var user = call.Player.User;
        // The mine is over, so its floor no longer counts, even before a visit has opened the next
        // one.
        if (call.Player.MineFinishTs <= call.Now)
            user.MineFloor = 0;
        // Only whole seconds are cut: 12.7 shortens the wait by 12.
        var seconds = _config.Value.SecondsForOneStamina - Math.Floor(Soul(user, SoulOfTheGodEnhanceType.StaminaTimeCut));
        (user.Stamina, user.StaminaIncomeTs) = MineRule.Recover(user.Stamina, user.StaminaIncomeTs, call.Now, MostStamina(user), seconds);
    }

    /// <summary>
    /// Halves go to the even number: 2.5 adds 2 points, 3.5 adds 4.
    /// </summary>
    private int MostStamina(UserModel user) => _config.Value.MaximumStamina + (int)Math.Round(Soul(user, SoulOfTheGodEnhanceType.StaminaAddition), MidpointRounding.ToEven);

    private double Soul(UserModel user, SoulOfTheGodEnhanceType effect) => SoulRule.ValueOf(_soul.Value, user.Enhances, effect);

    private static double FinishOf(double now) => OnceADay.BeginOf(now) + OnceADay.Day;

    /// <summary>
    /// Changes with the day and is the same for all players: day 20000 gives 0, day 20003 gives 3,
    /// day 20004 gives 0 again.
    /// </summary>
    private static int TypeOf(double now) => (int)(Math.Floor(now / OnceADay.Day) % Types);

    private static MineField? Find(Call call) =>
        call.Connection.Value<string>("select field from mines where user = $1", call.Player.Id) is { } field ? Json.Read<MineField>(field) : null;

    /// <summary>
    /// The user is the primary key, so this overwrites the player's row, together with the mine
    /// nested in Before.
    /// </summary>
    private static void Store(Call call, MineField field) => call.Connection.Run("replace into mines values ($1, $2)", call.Player.Id, Json.Write(field));
}
