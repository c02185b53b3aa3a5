namespace Kestrune.Client.Features.Quests;

/// <summary>
/// Distributes the stages of a quest over the places of a view, which may have more or fewer places than the quest has stages.
/// </summary>
internal static class QuestPlaces
{
    /// <param name="places">The number of places. The last one belongs to the great prize.</param>
    /// <param name="stages">The number of the quest's stages.</param>
    /// <param name="current">The stage that has to be in sight, from 0.</param>
    /// <returns>The stage at each place, from 0; null for an empty place.</returns>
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
