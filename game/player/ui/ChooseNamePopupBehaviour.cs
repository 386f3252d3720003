namespace Tarvello;

/// <summary>Asks for a nickname.</summary>
public static class ChooseNamePopupBehaviour
{
    public static void TryShowPopupIfNickNotChosen() { }
}
