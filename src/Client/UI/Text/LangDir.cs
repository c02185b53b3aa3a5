namespace Kestrune.Client.UI;

/// <summary>Which way a language is read.</summary>
public enum LangDir
{
    LTR = 0,
    RTL = 1,
}
