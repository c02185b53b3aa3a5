namespace Kestrune.Client.Features.Framework;

/// <summary>Whether something counts at special tables.</summary>
public enum SpecialTableType
{
    All = 0,
    NonSpecial = 1,
    OnlySpecial = 2,
}
