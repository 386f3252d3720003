namespace Tarvello;

/// <summary>In a wide window a short list would leave most of its column bare: there somebody lives below the last row.</summary>
internal sealed class ColumnFoot(SceneObject place) : Component
{
    private const float LeastRoom = 300;
    private const float Gap = 12;

    private float _room;

    /// <summary>The place lies beneath the list: name it first.</summary>
    public static SceneObject Below(SceneObject list, SceneObject place)
    {
        list.Add(new ColumnFoot(place));
        return place.Hidden();
    }

    /// <summary>Another list may have taken its place.</summary>
    protected override void OnDisable()
    {
        _room = 0;
        place.Deactivate();
    }

    protected override void OnUpdate()
    {
        var room = RootCanvasBehaviour.IsColumn ? Box.Height - Get<ScrollView>()!.Content.Box.Height - Gap : 0;
        if (room == _room)
            return;
        _room = room;
        place.FillBottom(Math.Max(0, room)).SetActive(room >= LeastRoom);
    }
}
