/*
 * Chooses a system cursor from the listener under the pointer and hands it to SDL only when the
 * choice changes, keeping each cursor made in _made until Dispose.
 */
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The mouse pointer says what is under it: a hand over what can be pressed, a beam over text that can be written.</summary>
internal sealed unsafe class WindowCursor : IDisposable
{
    private readonly Dictionary<SDL_SystemCursor, nint> _made = [];
    private SDL_SystemCursor _shown = SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT;

    public void Follow()
    {
        // While something is dragged the shape stays as it was, whatever the pointer crosses.
        var wanted = Pointers.Dragged == null ? Wanted(Pointers.Target) : _shown;
        if (wanted == _shown)
            return;
        _shown = wanted;
        if (!_made.TryGetValue(wanted, out var cursor))
            cursor = _made[wanted] = (nint)SDL_CreateSystemCursor(wanted);
        SDL_SetCursor((SDL_Cursor*)cursor);
    }

    public void Dispose()
    {
        foreach (var cursor in _made.Values)
            SDL_DestroyCursor((SDL_Cursor*)cursor);
    }

    internal static SDL_SystemCursor Wanted(SceneObject? target)
    {
        var pressed = Pointers.Listener<IPointerDown>(target);
        // The text field is asked first; one that isn't interactable falls through to the Control
        // test and may still get the hand or the default arrow.
        if (pressed?.Get<TextField>() is { IsInteractable: true })
            return SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT;
        return pressed?.Get<Control>() is { CanInteract: true } ? SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER : SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT;
    }
}
