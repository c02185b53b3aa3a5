namespace Kestrune.Client.Features.Framework;

/// <summary>The tables at which something counts: all of them, all but the special ones, or only the special ones.</summary>
public enum SpecialTableType
{
    All = 0,
    NonSpecial = 1,
    OnlySpecial = 2,
}
