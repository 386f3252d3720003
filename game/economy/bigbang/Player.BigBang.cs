namespace TarvelLogic;

public sealed partial class Player
{
    public void MakeBigBang() { }
}
