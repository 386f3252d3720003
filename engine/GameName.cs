using System.Reflection;

namespace Engine;

/// <summary>What the game is called, as its build says in <c>Directory.Build.props</c>: the engine and the kit stand under several games.</summary>
public static class GameName
{
    public static string Current { get; } = typeof(GameName).Assembly.GetCustomAttribute<AssemblyProductAttribute>()!.Product;
}
