namespace Tarvello.Project.Scripts.Logic.DataObjectModels;

/// <summary>So many objects of one family.</summary>
public sealed class IncomeObjectToAmountModel
{
    public Family Family { get; set; }
    public int Amount { get; set; }
}
