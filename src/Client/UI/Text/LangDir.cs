namespace Kestrune.Client.UI;

/// <summary>The direction in which a language is read.</summary>
public enum LangDir
{
    LTR = 0,
    RTL = 1,
}
