namespace TarvelLogic;

/// <summary>What the mine asks of the server. Every callback comes exactly once.</summary>
public interface IHellMineBackendManager
{
    HellMineConfigModel? HellMineConfig { get; }

    /// <param name="callback">Gets none when there was no answer, or a refusal.</param>
    void PreformActionOnFieldSlot(int slotId, Action<FieldSlotPerformedActionResultModel?> callback);

    void GoToNextFloor(int fieldId, Action<bool> callback);

    void UsePot(Action<bool> callback);

    /// <param name="callback">Gets none when nothing new came.</param>
    /// <param name="block">Keeps the player from tapping meanwhile.</param>
    void RefreshConfig(Action<HellMineConfigModel?> callback, bool block);
}

public sealed class HellMineBackend : IHellMineBackendManager
{
    public HellMineConfigModel? HellMineConfig => GameManager.Backend.HellMineConfig;

    private static double CatalystSkill => GameManager.Skills.GetModifier(SkillType.CatalystDropModifier);

    /// <summary>The player may go on tapping: the next blow waits for this one, not he.</summary>
    public async void PreformActionOnFieldSlot(int slotId, Action<FieldSlotPerformedActionResultModel?> callback) =>
        callback(await new HellMinePerformActionRequest(slotId, CatalystSkill).AskAsync<FieldSlotPerformedActionResultModel>());

    public async void GoToNextFloor(int fieldId, Action<bool> callback)
    {
        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new HellMineGoDownRequest(fieldId, CatalystSkill).AskAsync();
        callback(reply is { Status: ResponseStatus.Ok });
    }

    public async void UsePot(Action<bool> callback)
    {
        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new HellMineUseStaminaPotionRequest().AskAsync();
        callback(reply is { Status: ResponseStatus.Ok });
    }

    public async void RefreshConfig(Action<HellMineConfigModel?> callback, bool block)
    {
        HellMineConfigModel? config;
        using (block ? InputBlocker.While() : null)
            config = await new HellMineRefreshRequest().AskAsync<HellMineConfigModel>();
        if (config != null)
            GameManager.Backend.HellMineConfig = config;
        callback(config);
    }
}
