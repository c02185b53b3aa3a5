using System.Collections.Concurrent;
using System.Reflection;

namespace Kestrune.Stage;

/// <summary>
/// Tells which methods for updates and for a new size a type of component overrides, so that the scene needn't call the
/// thousands that do nothing.
/// </summary>
internal readonly record struct Hooks(bool Update, bool LateUpdate, bool Resize)
{
    private static readonly ConcurrentDictionary<Type, Hooks> Known = new();

    public static Hooks Of(Component component) => Known.GetOrAdd(component.GetType(), Read);

    private static Hooks Read(Type type) =>
        new(Overrides(type, "OnUpdate"), Overrides(type, "OnLateUpdate"), Overrides(type, "OnResize"));

    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType
        != typeof(Component);
}
