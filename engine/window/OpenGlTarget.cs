using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The graphics card draws into a kept picture, which is copied to the window for each frame that has something new.</summary>
internal sealed unsafe class OpenGlTarget : WindowTarget
{
    private const int GlRenderer = 0x1F01;
    private const uint Rgba8 = 0x8058;

    private readonly SDL_GLContextState* _state;
    private readonly GRGlInterface _interface;
    private readonly GRContext _context;
    private SKSurface? _kept;
    private SKSurface? _window;
    private GRBackendRenderTarget? _frame;
    private int _width;
    private int _height;

    private OpenGlTarget(SDL_Window* window, SDL_GLContextState* state, GRGlInterface glInterface, GRContext context) : base(window)
    {
        _state = state;
        _interface = glInterface;
        _context = context;
        var read = (delegate* unmanaged[Cdecl]<int, byte*>)SDL_GL_GetProcAddress("glGetString");
        Card = read == null ? "" : Marshal.PtrToStringUTF8((nint)read(GlRenderer)) ?? "";
    }

    /// <summary>Name of the graphics card.</summary>
    public string Card { get; }

    /// <summary>The card is only emulated by the processor.</summary>
    public bool IsEmulated => new[] { "llvmpipe", "softpipe", "swrast", "SwiftShader", "Basic Render", "GDI Generic", "Software" }
        .Any(name => Card.Contains(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Without a device for a graphics card Linux only emulates OpenGL. To find that out by trying would load the emulation, which stays in memory.
    /// </summary>
    public static bool IsPossible => !OperatingSystem.IsLinux() || new[] { "/dev/dri", "/dev/nvidiactl", "/dev/dxg" }.Any(Path.Exists);

    public override string Description => $"drawn by OpenGL on {Card}";

    public override GRContext? Context => _context;

    public static void SetAttributes()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
    }

    /// <summary>Nothing when this machine can't do it.</summary>
    public static OpenGlTarget? TryCreate(SDL_Window* window)
    {
        var state = SDL_GL_CreateContext(window);
        if (state == null)
            return null;
        // With the display's beat, and a picture that comes late need not wait for the next one where that is possible.
        if (!SDL_GL_SetSwapInterval(-1))
            SDL_GL_SetSwapInterval(1);
        var glInterface = GRGlInterface.Create();
        if (glInterface != null && GRContext.CreateGl(glInterface) is { } context)
        {
            context.SetResourceCacheLimit(96 * 1024 * 1024);
            return new OpenGlTarget(window, state, glInterface, context);
        }

        glInterface?.Dispose();
        SDL_GL_DestroyContext(state);
        return null;
    }

    public override SKCanvas? Begin(int width, int height)
    {
        if (_kept != null && width == _width && height == _height)
            return _kept.Canvas;
        Release();
        (_width, _height) = (width, height);
        _frame = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        _window = SKSurface.Create(_context, _frame, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        _kept = _window == null ? null : SKSurface.Create(_context, false, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        return _kept?.Canvas;
    }

    public override void Present(IReadOnlyList<SKRectI> places)
    {
        Copy();
        SDL_GL_SwapWindow(Window);
    }

    public override SKImage Capture()
    {
        Copy();
        using var picture = _window!.Snapshot();
        return picture.ToRasterImage(true);
    }

    public override void Dispose()
    {
        Release();
        _context.Dispose();
        _interface.Dispose();
        SDL_GL_DestroyContext(_state);
    }

    private void Copy()
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
        _window!.Canvas.DrawSurface(_kept!, 0, 0, Sampling.Exact, paint);
        _context.Flush(true);
    }

    private void Release()
    {
        _kept?.Dispose();
        _window?.Dispose();
        _frame?.Dispose();
        _kept = _window = null;
    }
}
