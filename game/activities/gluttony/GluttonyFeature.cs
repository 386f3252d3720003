namespace Tarvello;

internal sealed class GluttonyFeature : Feature
{
    public GluttonyFeature() => Carried.On<GluttonyModel>("gluttony", static gluttony => GameManager.Backend.Gluttony.Refresh(gluttony));
}
