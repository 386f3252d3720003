using System.Numerics;

namespace Tarvello;

/// <summary>The clouds in the sky of the world, for players who like them. They cross the window slowly behind all that lives there.</summary>
public sealed class CloudsBehaviour : Component
{
    private const float Beyond = 200;

    /// <summary>Picture, height above the upper edge's quarter, size, units a second.</summary>
    private static readonly (string Picture, float Y, float Size, float Speed)[] Clouds =
    [
        ("things/sky/veil-2", 168, 0.9f, 5), ("things/sky/veil-1", 236, 0.62f, 3.4f), ("things/sky/veil-3", 132, 0.5f, 2.6f),
    ];

    /// <summary>They are so slow that nobody sees their steps.</summary>
    private Pace _pace = new(10);

    internal readonly SceneObject _particleSystem = new SceneObject("Clouds").Fill();

    private CloudsBehaviour()
    {
        foreach (var (picture, _, size, _) in Clouds)
            _particleSystem.Add(new SceneObject("Cloud", new Picture(picture) { CatchesPointer = false, Color = new(255, 255, 255, 0x58) }).Size(230 * size, 120 * size).At(Anchor.TopLeft));
    }

    public static SceneObject Create()
    {
        var clouds = new CloudsBehaviour();
        return new SceneObject("Sky", clouds) { clouds._particleSystem }.Fill();
    }

    public void Setup() => _particleSystem.SetActive(GameMaster.Settings.AreCloudsEnabled);

    protected override void OnEnable()
    {
        Listen(EventManager.OnCloudSettingsChanged, Setup);
        Setup();
    }

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        var width = Box.Width + (2 * Beyond);
        for (var i = 0; i < Clouds.Length; i++)
        {
            var way = ((Time.Now * Clouds[i].Speed) + (i * width * 0.37)) % width;
            _particleSystem.Children[i].Box.Position = new Vector2((float)way - Beyond, -Clouds[i].Y);
        }
    }
}

public sealed class CloudsSetting() : SwitchSetting(static () => GameMaster.Settings.Clouds);
