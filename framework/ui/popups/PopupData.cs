namespace OrrisKit.PopupSystem;

/// <summary>One show of a popup. A popup that was shown again with another parameter has several.</summary>
/// <param name="Depth">Place of its canvas, with the forced part.</param>
/// <param name="ForcedDepth">What the caller added to the depth that the popup would have had.</param>
/// <param name="OnHidden">Runs when the popup has finished hiding.</param>
public sealed record PopupData<T>(IPopup Popup, int Depth, int ForcedDepth, object? Data, T PopupType, Action? OnHidden);
