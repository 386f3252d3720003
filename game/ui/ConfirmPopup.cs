namespace Tarvello;

/// <summary>Asks a question that is answered with yes or no.</summary>
public static class ConfirmPopup
{
    public sealed class SetupConfig(Action<bool> onResult, string tag, params object?[] parameters)
    {
        /// <summary>Called once with the answer.</summary>
        public Action<bool> OnResult => onResult;

        public string Text { get; } = GameManager.Language.Get(tag, parameters);

        public bool HideNoButton { get; init; }
    }
}
