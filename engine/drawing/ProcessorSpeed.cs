using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

internal static class ProcessorSpeed
{
    /// <summary>
    /// The drawing library looks at what the processor can do only when it is asked to, before it draws for the first time. Otherwise it
    /// draws as for the oldest ones, which takes up to four times as long.
    /// </summary>
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Whoever draws first, game, tool or test, must not come before it.")]
    internal static void Use() => SKGraphics.Init();
}
