namespace Kestrune.Client.UI;

/// <summary>Lets an image show the flag of a country, or the ticket for a tournament's level.</summary>
public static class MultiImageExtensions
{
    private const string Unknown = "ZZ";

    /// <param name="multiImage">An image whose set of pictures contains the flags.</param>
    /// <param name="country">The country's code of two letters. Without a flag for it, the one for unknown countries is shown.</param>
    public static void SetFlagSprite(this MultiImage multiImage, string? country) =>
        multiImage.SetSprite(multiImage.ContainsSprite(country) ? country : Unknown);

    /// <inheritdoc cref="SetFlagSprite(MultiImage, string?)"/>
    public static IPromise<Sprite?> SetFlagSprite(this MultiImageAsync multiImage, string? country) =>
        multiImage.SetSprite(multiImage.ContainsSprite(country) ? country : Unknown);

    /// <summary>Shows the ticket of a level, such as "gold".</summary>
    public static void SetTicketSprite(this MultiImage multiImage, string ticket, bool small)
    {
        var levels = Bg.M.tournament.levelsArr;
        if (levels.Contains(ticket))
            multiImage.SetSprite(KeyOf(ticket, small));
        else
            QuillmarLogger.Error(
                $"no ticket exists with name: {ticket}. possible values are: {levels.NotNull().Join(",")}"
            );
    }

    public static void SetTicketSprite(this MultiImage multiImage, int level, bool small) =>
        multiImage.SetSprite(KeyOf(Bg.M.tournament.levelsArr[level], small));

    private static string KeyOf(string? ticket, bool small) => small ? $"{ticket}_small" : $"{ticket}";
}
