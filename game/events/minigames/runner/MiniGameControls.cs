namespace Tarvello
{
    /// <summary>One button: a tap.</summary>
    public static class MiniGameOneTapController
    {
        public static readonly Notice OnTap = new();

        public static void OnClick() => OnTap.Invoke();
    }
}

/// <summary>Two buttons: left and right.</summary>
public static class MiniGameTapLeftRightController
{
    public static readonly Notice OnTapLeft = new();
    public static readonly Notice OnTapRight = new();

    public static void OnClickLeft() => OnTapLeft.Invoke();

    public static void OnClickRight() => OnTapRight.Invoke();
}
