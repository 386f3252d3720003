namespace Tarvello;

/// <summary>What the event's host says. Contents place it where he stands.</summary>
public sealed class EventCloudHolderComponent : EventPopupComponent
{
    internal readonly Label _cloudComponentText = new("", Look.Body with { Size = 19.8f, Align = TextAlign.Center, Color = SkiaSharp.SKColors.White, MaxLines = 2, SmallestSize = 16 });

    /// <summary>A dark line, as it hangs below the head.</summary>
    public SceneObject CreateLine() =>
        new SceneObject("Says", this, new Panel(Look.Plaque) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(22, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _cloudComponentText),
        }.Size(0, 44);

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        _cloudComponentText.FitsWidth = true;
        _cloudComponentText.Text = GameManager.Language.Get(Event?.Data.CloudTag ?? "");
    }
}
