/*
 * Takes one SDL virtual gamepad through arrival, a press and release, a stick movement and
 * removal, and compares what Gamepad reports. The local Step carries each change through: it
 * passes the queued SDL events to WindowGamepads.Handle, then runs one engine step. A change to
 * the device therefore needs a Step before its result can be checked.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine.Tests;

/// <summary>A gamepad that is plugged in while the game runs, here a made-up one.</summary>
public sealed unsafe class WindowGamepadsTests
{
    [Fact]
    public void AGamepadComesIsUsedAndGoes()
    {
        Runtime.Start();
        using var gamepads = new WindowGamepads();
        var heard = new List<(PadButton, bool)>();
        void Hear(PadButton button, bool isDown) => heard.Add((button, isDown));
        Gamepad.ButtonChanged += Hear;
        var about = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc), type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT, nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
        };
        var id = SDL_AttachVirtualJoystick(&about);
        Step();
        Assert.True(Gamepad.IsConnected);

        // SDL finds a joystick by id only once it has been opened, so this lookup has to follow
        // the Step that handled the arrival.
        var stick = SDL_GetJoystickFromID(id);
        SDL_SetJoystickVirtualButton(stick, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        Step();
        SDL_SetJoystickVirtualButton(stick, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, false);
        Step();
        // SDL's vertical axis grows downwards, so the largest value is a stick pulled fully down,
        // heard as a press of StickDown.
        SDL_SetJoystickVirtualAxis(stick, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY, short.MaxValue);
        Step();
        Assert.Equal([(PadButton.A, true), (PadButton.A, false), (PadButton.StickDown, true)], heard);

        // The stick is still held down here, so the removal itself has to produce the release that
        // is checked below.
        SDL_DetachVirtualJoystick(id);
        Step();
        Assert.Equal((false, (PadButton.StickDown, false)), (Gamepad.IsConnected, heard[^1]));
        Gamepad.ButtonChanged -= Hear;
        Runtime.Shutdown();

        void Step()
        {
            SDL_Event one;
            while (SDL_PollEvent(&one))
                gamepads.Handle(one);
            Runtime.Step(0.02);
        }
    }
}
