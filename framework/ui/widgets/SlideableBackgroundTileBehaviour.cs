using System.Numerics;
using Engine;

namespace OrrisKit;

/// <summary>Hears that the tile on which it stands came in again at the other end, or was reset.</summary>
public interface ISlideableItemPositionChangeCallbackReceiver
{
    void OnTilePositionChanged();
}

/// <summary>One tile of a strip. Each time it comes in again it may show another of its pictures and things.</summary>
public sealed class SlideableBackgroundTileBehaviour(Vector2 start) : Component
{
    internal Picture? _image;
    internal Picture? _uiImage;

    /// <summary>Ids of pictures.</summary>
    internal string[] _possibleImages = [];

    internal SceneObject[] _possibleSceneObjects = [];

    /// <summary>They stand on this one, and change with it.</summary>
    internal SlideableBackgroundTileBehaviour[] _additionalTiles = [];

    internal ISlideableItemPositionChangeCallbackReceiver[] _callbackReceivers = [];

    /// <summary>Without it chance decides from the first.</summary>
    internal Config? AdditionalConfig;

    private Glide _glide;
    private int _forcedLeft;

    /// <summary>What a tile shows at its reset and the next <paramref name="ForcedCount"/> times that it comes in.</summary>
    public readonly record struct Config(int ForcedCount, string ForcedSprite = "", SceneObject? ForcedSceneObject = null);

    /// <summary>Strips that are played on throw the same dice for the same round.</summary>
    internal Random? Chance { get; set; }

    internal Vector2 Place => _glide.Place;

    public void Reset()
    {
        _glide.Put(Box, start);
        _forcedLeft = AdditionalConfig is { } config ? config.ForcedCount + 1 : 0;
        OnTilePositionChanged();
        foreach (var tile in _additionalTiles)
            tile.Reset();
    }

    public void OnTilePositionChanged()
    {
        SwapImage();
        SwapGo();
        _forcedLeft--;
        foreach (var tile in _additionalTiles)
            tile.OnTilePositionChanged();
        foreach (var receiver in _callbackReceivers)
            receiver.OnTilePositionChanged();
    }

    public void SwapImage()
    {
        if (_possibleImages.Length == 0)
            return;
        var picture = Forced?.ForcedSprite ?? Draw(_possibleImages);
        _image?.Id = picture;
        _uiImage?.Id = picture;
    }

    public void SwapGo()
    {
        if (_possibleSceneObjects.Length == 0)
            return;
        var shown = Forced is { } forced ? forced.ForcedSceneObject : Draw(_possibleSceneObjects);
        foreach (var one in _possibleSceneObjects)
            one.ChangeActive(one == shown);
        // It may be something that chance never brings.
        var special = AdditionalConfig?.ForcedSceneObject;
        special.ChangeActive(special == shown);
    }

    internal void Slide(Vector2 move, Vector2 min, Vector2 max)
    {
        var turn = FindTurn(move, min, max);
        if (turn != Vector2.Zero)
        {
            _glide.Put(Box, _glide.Place + turn);
            OnTilePositionChanged();
        }

        _glide.Move(Box, move);
    }

    internal void SlideFrom(Vector2 place, Vector2 move)
    {
        _glide.Put(Box, place);
        _glide.Move(Box, move);
    }

    /// <summary>The way to the other end, when this move leads out of the strip.</summary>
    internal Vector2 FindTurn(Vector2 move, Vector2 min, Vector2 max)
    {
        var (next, span) = (_glide.Place + move, max - min);
        return new Vector2(Turn(next.X, min.X, max.X, span.X), Turn(next.Y, min.Y, max.Y, span.Y));
    }

    internal void Show(Stage? stage) => _glide.Show(Box, stage);

    protected override void OnEnable() => Reset();

    private static float Turn(float at, float min, float max, float span) => span <= 0 ? 0 : at >= max ? -span : at <= min ? span : 0;

    private Config? Forced => _forcedLeft > 0 ? AdditionalConfig : null;

    private T Draw<T>(T[] possible) => possible[(Chance ?? Luck.Dice).Next(possible.Length)];
}
