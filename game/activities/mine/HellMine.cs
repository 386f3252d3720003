namespace TarvelLogic;

/// <summary>The mine below the world, which the server keeps.</summary>
public sealed class HellMine : DataContainer<HellMineModel>
{
    public bool IsMinLevelMet => false;

    public bool IsOpened => false;

    public bool IsMaxStaminaReached => false;

    public double SecondsForFullStamina => 0;

    public void Update() { }

    protected override void OnDataRefreshed() => EventManager.OnHellMineRefreshed.Invoke();
}
