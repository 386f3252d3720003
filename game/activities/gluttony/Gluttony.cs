namespace Tarvello;

/// <summary>The eater that turns items into experience.</summary>
public sealed class Gluttony(GluttonyModel? model, bool dontWarnAboutMissingData) : DataObject<GluttonyModel>(model, dontWarnAboutMissingData)
{
    protected override void OnDataRefreshed() => EventManager.OnGluttonyRefreshed.Invoke();
}

public sealed class GluttonyConfigModel;
