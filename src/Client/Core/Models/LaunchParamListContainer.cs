namespace Kestrune.Client.Core;

/// <summary>A parameter that developers have set for the program's start, as if it came from a link.</summary>
public sealed class DebugLaunchParam
{
    public bool enabled { get; init; } = true;

    public string key { get; init; } = "";

    public string value { get; init; } = "";
}

/// <summary>The parameters that developers have set for the program's start, as they are stored.</summary>
public sealed class LaunchParamListContainer
{
    public List<DebugLaunchParam> launchParamsList { get; init; } = [];

    public static LaunchParamListContainer Load() =>
        Bg.M.localData.LoadObject<LaunchParamListContainer>(Property.LaunchParams) ?? new();

    public void Save() => Bg.M.localData.SaveObject(Property.LaunchParams, this);
}
