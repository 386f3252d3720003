namespace OrrisKit.PopupSystem;

/// <summary>What the popup manager shows and hides.</summary>
public interface IPopup;
