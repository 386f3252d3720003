namespace TarvelLogic;

public sealed class Age(AgeModel? model) : DataObject<AgeModel>(model)
{
    public double SecondsLeft => 0;
}
