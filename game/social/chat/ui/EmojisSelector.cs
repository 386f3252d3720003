/*
 * Offers the emojis in a grid of nine columns and appends the shortcut of a tapped one to the text
 * field. Buttons are created the first time they are needed and set up again whenever the picker
 * is enabled, so newly unlocked emojis appear then. The panel reads Height to make room for the
 * grid.
 */
using System.Numerics;

namespace Tarvello;

/// <summary>All emojis that the player has. A tap puts one behind what he has written.</summary>
public sealed class EmojisSelector(TextField inputField) : Component
{
    public const float LineHeight = 73;

    private const int Columns = 9;

    private readonly SceneObject _content = new SceneObject("Emojis", new Grid { CellSize = new Vector2(75, LineHeight), Columns = Columns, Align = Align.Center }).Fill();
    private readonly List<EmojiSelectorButtonBehaviour> _spawnedBtns = [];

    private static List<ChatEmojisConfig.Emoji> Emojis => GameMaster.ScriptableObjectConfigsManager.Emojis.Emojis;

    /// <summary>
    /// Counts unlocked emojis only, as the locked ones are hidden. 20 of them need 20 / 9 = 2.2, so
    /// 3 rows and 219 in height; without the cast the division would drop the third row. None gives
    /// 0.
    /// </summary>
    public static float Height => MathF.Ceiling(Emojis.Count(static emoji => emoji.IsUnlocked) / (float)Columns) * LineHeight;

    internal SceneObject Create() => new("Picker", this) { _content };

    protected override void OnEnable()
    {
        for (var i = 0; i < Emojis.Count; i++)
        {
            // The index rises by one, so a single new button always closes the gap.
            if (i == _spawnedBtns.Count)
            {
                _spawnedBtns.Add(new EmojiSelectorButtonBehaviour());
                _content.Add(_spawnedBtns[i].Create());
            }

            _spawnedBtns[i].Setup(Emojis[i], Insert);
        }
    }

    private void Insert(string shortcut)
    {
        inputField.Text += shortcut;
        inputField.Focus();
    }
}

public sealed class EmojiSelectorButtonBehaviour : Component
{
    internal readonly Label _sprite = new("", Look.Body with { Size = 41.6f, Align = TextAlign.Center, SmallestSize = 0 });

    private Action<string>? _onClick;
    private ChatEmojisConfig.Emoji? _emoji;

    internal SceneObject Create() => new("Emoji", new HitArea(), new Button(OnClick), this) { new SceneObject("Picture", _sprite).Fill() };

    /// <summary>
    /// Create must have run before, because this names and switches the scene object.
    /// </summary>
    public void Setup(ChatEmojisConfig.Emoji emoji, Action<string> onClick)
    {
        (_emoji, _onClick) = (emoji, onClick);
        SceneObject.Name = "Emoji " + emoji.Id.ToString(System.Globalization.CultureInfo.InvariantCulture);
        _sprite.Text = emoji.String;
        SceneObject.SetActive(emoji.IsUnlocked);
    }

    public void OnClick()
    {
        // Asked again at the tap, as the state may have changed since Setup.
        if (_emoji is { IsUnlocked: true } emoji)
            _onClick?.Invoke(emoji.Shortcut);
    }
}
