using OrrisKit.PopupSystem;

namespace Tarvello;

/// <summary>A screen that is made once, when the game starts, and then shown by its kind.</summary>
/// <param name="Template">Its top object carries the <see cref="PopupSystem.Popup"/> and is switched off.</param>
internal readonly record struct PopupToLoad(PopAbleType Type, Template? Template);

/// <summary>A part of the interface that is always there, such as the top bar.</summary>
internal readonly record struct TemplateToLoad(Template? Template, int Depth);
