using System.Collections;

namespace Kestrune.Client.Features.Race;

/// <summary>Shows for some seconds that opponents are looked for. The server finds them only afterwards.</summary>
public interface ISearchingForOpponentsView
{
    IEnumerator SearchForOpponents();
}

/// <summary>Shows the prize for the player's place in a race.</summary>
public interface IRaceCollection
{
    void Show();

    /// <summary>Lets the paid prize fly to where it is counted.</summary>
    IEnumerator CollectionRoutine(QuillmarGoodsList goods);
}

/// <summary>Shown when the player's place in a race has no prize: shows the place, and the goods for taking part.</summary>
public interface IRaceLosingScreenView
{
    void Show();

    void ShowConsolation(QuillmarGoodsList goods);
}
