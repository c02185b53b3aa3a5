/*
 * Names the short codes that tell the village's messages apart; each value occurs once, so a new
 * message needs an unused one, and as constants they can also serve as case labels in a switch.
 */
namespace Kestrune.Client.Features.Crafting;

/// <summary>The codes of the village's messages.</summary>
internal static class CraftingCodes
{
    public const string Plan = "J1";
    public const string Tables = "J2";
    public const string Progress = "J3";
    public const string Building = "J4";
    public const string Spin = "J5";
    public const string Target = "J6";
    public const string ChosenTarget = "J7";
    public const string Attack = "J8";
    public const string Raid = "J9";
    public const string CollectTier = "JA";
    public const string CollectPlan = "JB";
    public const string FtueCompleted = "JD";

    // Messages that the server sends by itself.

    public const string VillageAttacked = "JM";
    public const string SpinsAwarded = "JN";
}
