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

/// <summary>Shows the player's place in a race without a prize for it, and what there is for taking part.</summary>
public interface IRaceLosingScreenView
{
    void Show();

    void ShowConsolation(QuillmarGoodsList goods);
}
