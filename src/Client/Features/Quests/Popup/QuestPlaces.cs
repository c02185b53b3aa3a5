namespace Kestrune.Client.Features.Quests;

/// <summary>Which stages stand at the places of a view. A server may have more of them than there are places, or fewer.</summary>
internal static class QuestPlaces
{
    /// <param name="places">How many the view has. The last one is that of the great prize.</param>
    /// <param name="stages">How many the quest has.</param>
    /// <param name="current">The stage that has to be seen, counted from 0.</param>
    /// <returns>The stage at each place, counted from 0; none at one that stays empty.</returns>
    public static int?[] Lay(int places, int stages, int current)
    {
        var others = Math.Max(0, Math.Min(places, stages) - 1);
        var first = Math.Clamp(current - others + 1, 0, Math.Max(0, stages - 1 - others));
        return
        [
            .. Enumerable
                .Range(0, places)
                .Select(place =>
                    place == places - 1 && stages > 0 ? stages - 1
                    : place < others ? first + place
                    : (int?)null
                ),
        ];
    }
}
