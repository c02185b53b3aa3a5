namespace Kestrune.Client.Debug;

/// <summary>Gives a class a folder in the cheat panel, with a row for each marked method.</summary>
/// <param name="folderName">The name of the folder; by default, that of the class.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CheatClassAttribute(string folderName = "") : Attribute
{
    public string _folderName => folderName;
}

/// <summary>Gives a method a row in the cheat panel: a button, and a field for each of its parameters.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheatMethodAttribute : Attribute
{
    /// <summary>Whether the panel closes before the cheat is called, so that the effect can be seen.</summary>
    public bool ClosesPanel { get; init; }
}

/// <summary>Calls a method once, when the cheat panel is made.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExecuteOnViewCreationAttribute : Attribute;

/// <summary>Gives a static field a <see cref="Slider"/> beside the rows of its class.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CheatSliderWithCapAttribute(int minValue, int maxValue) : Attribute
{
    public int MinValue => minValue;

    public int MaxValue => maxValue;
}

/// <summary>Gives a static field a <see cref="Dropdown"/> beside the rows of its class.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CheatDropdownAttribute : Attribute;

/// <summary>Gives a static field a <see cref="Toggle"/> beside the rows of its class.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CheatToggleAttribute : Attribute;
