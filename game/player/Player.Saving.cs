using Newtonsoft.Json;
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>What keeps the record true to the game before it is saved.</summary>
public sealed partial class Player
{
    /// <summary>The installed player. One who was replaced hears of nothing any more.</summary>
    private static readonly PerGame<Player?> Installed = new();

    private readonly Listening _hearing = new();

    /// <summary>Rises with every save and upload, whatever the clock says.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public long SaveNumber { get; set; }

    internal SaveProgress Progress => new(Experience, SaveNumber, Timestamp);

    public void RegisterEvents()
    {
        Installed.Value?.UnregisterEvents();
        Installed.Value = this;
        _hearing.Add(EventManager.OnIncomeModifiersChanged, OnIncomeChanged);
        _hearing.Add(EventManager.OnIncomeStateChanged, OnIncomeChanged);
        GetInventory().RegisterEvents();
    }

    public void OnIncomeChanged() =>
        BiggestIncomePerSecond = Math.Max(BiggestIncomePerSecond, GameManager.Pocket.Jules.GetIncomePerSecond(false));

    public void UpdateCurrencies() => Premium = (long)Math.Round(GameManager.Pocket.Premium.Amount, MidpointRounding.ToEven);

    /// <summary>Brings the record up to date before a save.</summary>
    public void SaveToSettings()
    {
        UpdateCurrencies();
        // While the game loads, the time away is not paid yet and still counts from the old moment.
        if (GameManager.IsPlaying)
            Timestamp = Timer.Timestamp();
        GameManager.Settings.PlayerSave = this;
    }

    /// <summary>Stores the server's copy beside the local one; the game reads it in emergencies only.</summary>
    public void UpdatePlayerSave(string? save)
    {
        if (string.IsNullOrEmpty(save))
            return;
        try
        {
            if (JsonConvert.DeserializeObject<Player>(save) is { } copy)
                GameManager.Settings.PlayerSave = copy;
        }
        catch (Exception exception)
        {
            Log.Warning($"something went wrong with storing player save! {exception}");
        }
    }

    private void UnregisterEvents()
    {
        _hearing.End();
        SaveAbleInventory?.UnregisterEvents();
    }
}
