namespace TarvelLogic;

public class Research(ResearchModel? model) : DataObject<ResearchModel>(model)
{
    public virtual double SecondsLeft => 0;
}
