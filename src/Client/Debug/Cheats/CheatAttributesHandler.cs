using System.Globalization;
using System.Reflection;

namespace Kestrune.Client.Debug;

/// <summary>
/// Finds what is marked for the cheat panel, calls the marked methods, and reads the values that are typed for them.
/// </summary>
public static class CheatAttributesHandler
{
    private const BindingFlags PublicMethods =
        BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;
    private const BindingFlags AllFields =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    public static List<Type> GetCheatClassesFromAllAssemblies() =>
        [.. AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(GetCheatClasses)];

    public static IEnumerable<Type> GetCheatClasses(Assembly library) =>
        library.GetTypes().Where(type => type.IsDefined(typeof(CheatClassAttribute), inherit: false));

    public static List<MethodInfo> GetCheatMethods(Type type) => GetMethods<CheatMethodAttribute>(type);

    public static List<MethodInfo> GetExecuteMethods(Type type) => GetMethods<ExecuteOnViewCreationAttribute>(type);

    public static FieldInfo[] GetAllFields(Type type) => type.GetFields(AllFields);

    /// <summary>Calls a static method, or a method of the object in the class's property <c>instance</c>.</summary>
    public static void Call(MethodInfo method, Type type, params object?[] values) =>
        method.Invoke(
            method.IsStatic ? null : type.GetProperty("instance", PublicMethods)!.GetValue(null),
            BindingFlags.DoNotWrapExceptions,
            null,
            values,
            CultureInfo.InvariantCulture
        );

    /// <summary>
    /// Reads the value for a cheat: a text, a number or, for any other type, a list of whole numbers. Null when the text has
    /// another form.
    /// </summary>
    public static object? Parse(string text, Type type)
    {
        var culture = CultureInfo.CurrentCulture;
        if (type == typeof(string))
            return text;
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.Integer, culture, out var number) ? number : null;
        if (type == typeof(long))
            return long.TryParse(text, NumberStyles.Integer, culture, out var number) ? number : null;
        if (type == typeof(float))
            return float.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, culture, out var number)
                ? number
                : null;
        return TryParseIntArray(text, out var numbers) ? numbers : null;
    }

    /// <summary>Reads whole numbers with commas between them.</summary>
    public static bool TryParseIntArray(string? input, out int[]? result)
    {
        result = null;
        if (string.IsNullOrWhiteSpace(input))
            return false;
        var numbers = input
            .Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(piece => (int?)Parse(piece, typeof(int)))
            .ToArray();
        if (numbers.Contains(null))
            return false;
        result = [.. numbers.Select(number => number!.Value)];
        return true;
    }

    private static List<MethodInfo> GetMethods<T>(Type type)
        where T : Attribute
    {
        if (type.IsDefined(typeof(CheatClassAttribute), inherit: false))
            return [.. type.GetMethods(PublicMethods).Where(method => method.IsDefined(typeof(T), inherit: false))];
        Bg.ReportError($"TYPE {type.Name} is not using the CheatClassAttribute ");
        return [];
    }

    private static bool IsOurs(Assembly library) =>
        library.GetName().Name?.StartsWith("Kestrune.", StringComparison.Ordinal) == true;
}
