/*
 * Shows one daily task as a row of a recycled list, with its claim button and its pin. Create
 * builds the row once; the list then calls ScrollCellIndex with the task to show, and Setup stores
 * it before the smaller setup methods read it back from the fields. A claim goes to the task
 * itself, and DailyTasksPanel later calls GiveSun on the row for the farewell. Since a row
 * outlives its task, whatever one task changes in it must be set again for the next.
 */
using System.Globalization;

namespace Tarvello;

/// <summary>A task of the day: what it asks for, how far it has come, and how far it brings the sun.</summary>
public sealed class DailyTaskSlotBehaviour : Component, IListCell
{
    /// <summary>
    /// The panel uses this as cell height and again to work out how far rows move when one folds
    /// away.
    /// </summary>
    public const float Height = 106;

    private const float _alphaWhenClaimed = 0.5f;

    internal readonly CanvasGroup _canvasGroup = new();
    internal readonly Label _titleLabel = new("", Look.Heading with { Size = 23 });
    internal readonly Label _descriptionLabel = new("", Look.Body with { Size = 18, SmallestSize = 13, MaxLines = 1 });
    internal readonly Label _rewardPoints = new("", Look.Amount with { Size = 21, Color = Look.Gold, Align = TextAlign.Center, SmallestSize = 13 });
    internal readonly ButtonLoader _claimButton;
    internal readonly Bar _progress = new(Look.GreenBar);
    internal readonly Label _progressLabel = new("", Look.Small with { Size = 17 });

    private readonly Panel _card = new(Look.Card);
    private readonly SceneObject _sun = Look.Icon("sun", 42).At(Anchor.Top, 0, -7);
    private readonly RowFlash _flash = new(18);
    private readonly SceneObject _closed;
    private readonly Label _obstacle;
    private readonly Picture _pin = new("pin") { CatchesPointer = false };
    private DailyTask? _dailyTask;
    private int _dailyTaskId;
    private Wording _wording;
    /// <summary>
    /// Set by Setup and read by the name, description and reward steps, which leave their labels
    /// alone while it is true.
    /// </summary>
    private bool _isSame;

    private DailyTaskSlotBehaviour()
    {
        _claimButton = new ButtonLoader("BUTTON_CLAIM", ButtonColor.Green, OnClickClaim);
        _closed = Look.Closed(out _obstacle);
    }

    public static SceneObject Create()
    {
        var slot = new DailyTaskSlotBehaviour();
        return new SceneObject("Task", slot._card, slot._canvasGroup, slot)
        {
            new SceneObject("Points", new Panel(Look.IconHollow) { CatchesPointer = false })
            {
                slot._sun,
                new SceneObject("Text", slot._rewardPoints).FillBottom(28, 3, 2, 2),
            }.Size(80, 82).At(Anchor.Left, 14),
            new SceneObject("Name", slot._titleLabel).FillTop(32, 6, 110, 232),
            new SceneObject("Description", slot._descriptionLabel).FillTop(26, 38, 110, 186),
            new SceneObject("Progress", slot._progress).FillBottom(16, 16, 110, 360),
            new SceneObject("Progress Text", slot._progressLabel).FillRight(160, 190).Size(160, 26).At(Anchor.BottomRight, -190, 11),
            new SceneObject("Pin", new HitArea(), new Button(slot.OnClickCheckMark) { IsMeantOnce = true }) { new SceneObject("Picture", slot._pin).Fill(9, 9, 9, 9) }.Size(48, 48).At(Anchor.TopRight, -182, 0),
            new SceneObject("Claim", slot._claimButton).Size(166, 66).At(Anchor.Right, -14, 0),
            slot._flash.Create(),
            slot._closed.Size(166, 58).At(Anchor.Right, -14, 0),
        };
    }

    public void ScrollCellIndex(int index, object data) => Setup(data as DailyTask);

    public void Setup(DailyTask? task)
    {
        // GiveSun hides the sun of a claimed row. Without this the next task shown in the same row
        // would have none.
        _sun.SetActive(true);
        _dailyTask = task;
        var wording = Wording.Now;
        // Must be worked out before the next statement overwrites the old id and wording. A
        // refresh that only moves the progress finds both equal and skips three texts; a change of
        // wording writes them anew. A null task never counts as the same, so its texts are
        // emptied.
        _isSame = task != null && task.Id == _dailyTaskId && wording == _wording;
        (_dailyTaskId, _wording) = (task?.Id ?? 0, wording);
        // Only logged, not refused: the steps below cope with null and clear the row. Data that is
        // no DailyTask also arrives here as null, through the cast in ScrollCellIndex.
        if (task == null)
            Log.Warning("Given daily task is null");
        SceneObject.Name = task?.GetName() ?? "Nothing";
        SetupName();
        SetupDescription();
        SetupReward();
        SetupClaimButton();
        SetupCanvasGroup();
        SetupProgress();
        SetupCheckmark();
    }

    public void SetupName()
    {
        if (!_isSame)
            _titleLabel.Text = _dailyTask?.GetName() ?? "";
    }

    public void SetupDescription()
    {
        if (!_isSame)
            _descriptionLabel.Text = _dailyTask?.GetDescription() ?? "";
    }

    public void SetupReward()
    {
        if (!_isSame)
            _rewardPoints.Text = _dailyTask == null ? "" : "+" + _dailyTask.DailyPoints.ToString(CultureInfo.InvariantCulture);
    }

    public void SetupClaimButton()
    {
        var isReady = _dailyTask?.IsAbleToBeClaimed() == true;
        _claimButton.IsEnabled = isReady;
        _claimButton.UpdateText(GameManager.Language.Get(isReady ? "BUTTON_CLAIM" : "BUTTON_QUEST_NOT_MEETING_REQUAIREMENTS"), true);
        // Three cases share one place. A ready task shows the enabled button; one with an obstacle
        // shows the closed sign instead of the button; one with neither shows the button disabled.
        // A ready task empties the text, so an obstacle can't hide its button.
        _obstacle.Text = isReady ? "" : _dailyTask?.GetObstacle() ?? "";
        _closed.SetActive(_obstacle.Text.Length > 0);
        _claimButton.SceneObject.SetActive(_obstacle.Text.Length == 0);
        _card.Style = isReady ? Look.CardChosen : Look.Card;
    }

    public void SetupCanvasGroup()
    {
        var isClaimed = _dailyTask?.IsClaimed == true;
        // Alpha is written only for a claimed task, so a reused row relies on this call to undo
        // the fading. It has to come before the alpha below.
        _canvasGroup.Enable(!isClaimed);
        if (isClaimed)
            _canvasGroup.Alpha = _alphaWhenClaimed;
    }

    public void SetupProgress()
    {
        _progress.SceneObject.SetActive(_dailyTask != null);
        _progress.Fraction = _dailyTask?.GetProgress() ?? 0;
        _progressLabel.Color = _dailyTask?.IsAbleToBeClaimed() == true ? Look.Good : Look.Lilac;
        // Number rounds down, so 9.9 of 10 reads as 9 and doesn't look finished. From 100000 on
        // the short currency form is used.
        _progressLabel.Text = _dailyTask == null ? ""
            : GameManager.Language.Get("DAILY_TASKS_PROGRESS", Number(_dailyTask.GetProgressAmount()), Number(_dailyTask.ReqValue));
    }

    public void SetupCheckmark() => ShowPin(GameManager.Player.GetPinnedDailyTasks().Contains(_dailyTaskId));

    public void OnClickClaim()
    {
        // Asked again at the tap, since the button shows the state of the last Setup. Outside a
        // DailyTasksPanel the second test finds nothing and lets the claim through.
        if (_dailyTask?.IsAbleToBeClaimed() == true && SceneObject.GetInParents<DailyTasksPanel>() is not { IsTapByChance: true })
            _dailyTask.Claim(isSkipped: false);
    }

    /// <summary>The row flashes, and its sun leaves it for another.</summary>
    internal void GiveSun(Box other, Action land)
    {
        _flash.Play();
        _claimButton.IsEnabled = false;
        FlightHome.Begin("sun", _sun.Box.WorldCenter, other, new FlightHome.Way(62, 0.36f, 0.1f, Spread: -60), land);
        RoutineInvoker.RunAfterSeconds(0.1, () => _sun.SetActive(false));
    }

    /// <summary>The list stays as it is, so that a slip of the finger can be taken back.</summary>
    public void OnClickCheckMark()
    {
        // Without a task the id is 0, which would otherwise be pinned.
        if (_dailyTask == null)
            return;
        var pinned = GameManager.Player.GetPinnedDailyTasks();
        // Remove tells whether the task was pinned. If so, the result is false and Add is not run;
        // if not, Add puts it in and gives true. One tap thus always flips the state, and the
        // result is what the pin must show.
        var isPinned = !pinned.Remove(_dailyTaskId) && pinned.Add(_dailyTaskId);
        ShowPin(isPinned);
        GameManager.SaveSoon();
    }

    /// <summary>An experience of 1e153 would not fit in all its digits.</summary>
    private static string Number(double value) => value < 100_000 ? Math.Floor(value).ToString("0", CultureInfo.InvariantCulture) : StringFormat.FormatCurrency(value);

    private void ShowPin(bool isPinned)
    {
        _pin.IsGrey = !isPinned;
        _pin.Color = SkiaSharp.SKColors.White.WithAlpha((byte)(isPinned ? 0xFF : 0x8C));
    }
}
