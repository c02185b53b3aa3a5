namespace Kestrune.Client.Core;

/// <summary>Constants of the program, which presents itself to the servers as the client of a phone.</summary>
public class BgConsts
{
    public static bool IsWeb => false;

    public static bool IsAndroid => true;

    public static bool IsIos => false;

    public static bool IsMobile => true;

    public static bool IsDev => false;

    public static bool IsQA => !IsProdcution;

    /// <summary>Whether the program was started for players, and not for developers.</summary>
    public static bool IsProdcution => !Bg.initParams.debug.isOn;

    public static bool IsQA1 => false;

    public static bool IsQA2 => false;

    public AppVersion version { get; } = new();

    /// <summary>Has no effect: bundles from folders are always found first.</summary>
    public bool useSimulatedAssetBundle { get; set; }

    public int facebookSelectedAppIndex => 0;
}
