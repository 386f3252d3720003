/*
 * Collects the popups and parts of all features once, when the class is first used, and turns them
 * into scene objects below a given parent. MakeAll builds the popups first and then the parts, and
 * Make has one form for each kind. Popups are registered with the popup manager under their type,
 * which Open then uses to show them.
 */
using OrrisKit.PopupSystem;

namespace Tarvello;

/// <summary>Makes the screens that the features bring, and opens them.</summary>
internal static class Screens
{
    public static readonly PopupToLoad[] Popups = [.. Features.All.SelectMany(static feature => feature.Popups)];

    /// <summary>
    /// The sort is stable: parts of equal depth keep the order in which their features list them.
    /// </summary>
    public static readonly TemplateToLoad[] Parts = [.. Features.All.SelectMany(static feature => feature.Parts).OrderBy(static part => part.Depth)];

    /// <summary>Templates that are loaded by path when they are first needed.</summary>
    public static readonly Dictionary<string, Template> Templates = new()
    {
        ["templates/StandardButton"] = TarvelloButton.Create,
        ["templates/itemicon"] = ItemIcon.Create,
        ["templates/guildemblem"] = GuildEmblemBehaviour.Create,
        ["templates/events/collecting/1"] = static () => EventCollectableElementBehaviour.Create(null),
        ["templates/events/collecting/2"] = static () => EventCollectableElementBehaviour.Create(new NewYearRocketBehaviour()),
    };

    /// <summary>Makes all of them at once, below one object.</summary>
    public static void MakeAll(SceneObject parent)
    {
        foreach (var popup in Popups)
            Make(popup, parent);
        foreach (var part in Parts)
            Make(part, parent);
    }

    public static void Make(PopupToLoad toLoad, SceneObject parent)
    {
        // An entry without a template is skipped with a warning, and the rest are still made.
        if (toLoad.Template is not { } template)
        {
            Log.Warning($"{toLoad.Type} Popup is null");
            return;
        }

        var screen = template();
        if (screen.IsActiveSelf)
        {
            Log.Warning($"{toLoad.Type} ({screen.Name}) is active on start! Please deactivate it by default to make sure no errors occur on the very first start of the game!");
            screen.SetActive(false);
        }

        // Checked before the screen is added to the parent, so a template without a Popup stops
        // the making with an exception and leaves nothing attached.
        var popup = screen.Get<Popup>() ?? throw new InvalidOperationException($"The screen '{screen.Name}' has no {nameof(Popup)}, so it can't be shown as {toLoad.Type}.");
        parent.Add(screen);
        popup.SetPopupType(toLoad.Type);
        // The type is set before this call, so a screen can already read it in OnSpawned; the
        // manager learns of the screen only afterwards.
        screen.Get<ISpawnCallbackReceiver>()?.OnSpawned();
        GameMaster.PopupManager.RegisterPopup(popup, toLoad.Type);
    }

    public static void Make(TemplateToLoad toLoad, SceneObject parent)
    {
        if (toLoad.Template?.Invoke() is not { } made)
        {
            Log.Warning("A part of the interface has no template.");
            return;
        }

        parent.Add(made);
        // Without a Canvas the depth decides only when the part is made.
        if (made.Get<Canvas>() is { } canvas)
            (canvas.OverridesSorting, canvas.Order) = (true, toLoad.Depth);
        made.Get<ISpawnCallbackReceiver>()?.OnSpawned();
    }

    private static bool Exists(PopAbleType type) => Array.Exists(Popups, popup => popup.Type == type);

    /// <summary>Opens a screen from the main screen. One that nobody has made yet says so instead of leaving the tap unanswered.</summary>
    public static void Open(PopAbleType type, object? parameter = null)
    {
        if (Exists(type))
            GameMaster.PopupManager.Show(type, parameter);
        else
            AlertManager.Show("SCREEN_NOT_READY");
    }
}
