using System.Collections;

namespace Kestrune.Client.Features.Race;

/// <summary>Shows that opponents are looked for, and ends when they are found.</summary>
public interface ISearchingForOpponentsView
{
    IEnumerator SearchForOpponents();
}

/// <summary>Shows the prize of a race that was won.</summary>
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
