namespace Kestrune.Client.Debug;

/// <summary>The marked methods of the class get a folder in the cheat panel.</summary>
/// <param name="folderName">Without one the folder is called like the class.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CheatClassAttribute(string folderName = "") : Attribute
{
    public string _folderName => folderName;
}

/// <summary>The method gets a row in the cheat panel: a button, and a field for each of its parameters.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheatMethodAttribute : Attribute
{
    /// <summary>What it does is to be seen behind the panel.</summary>
    public bool ClosesPanel { get; init; }
}

/// <summary>The method runs once, when the cheat panel is made.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExecuteOnViewCreationAttribute : Attribute;

/// <summary>The static field gets a <see cref="Slider"/> beside the rows of its class.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CheatSliderWithCapAttribute(int minValue, int maxValue) : Attribute
{
    public int MinValue => minValue;

    public int MaxValue => maxValue;
}

/// <summary>The static field gets a <see cref="Dropdown"/> beside the rows of its class.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CheatDropdownAttribute : Attribute;

/// <summary>The static field gets a <see cref="Toggle"/> beside the rows of its class.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CheatToggleAttribute : Attribute;
