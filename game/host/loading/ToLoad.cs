using OrrisKit.PopupSystem;

namespace Tarvello;

/// <summary>A screen that is made once, when it is first shown, and then shown again by its kind.</summary>
/// <param name="Template">Its top object carries the <see cref="PopupSystem.Popup"/> and is switched off.</param>
/// <param name="ListensUnseen">It opens by itself, so it is made when the game starts.</param>
internal sealed record PopupToLoad(PopAbleType Type, Template? Template, bool ListensUnseen = false);

/// <summary>A part of the interface that is always there, such as the top bar.</summary>
internal sealed record TemplateToLoad(Template? Template, int Depth);
