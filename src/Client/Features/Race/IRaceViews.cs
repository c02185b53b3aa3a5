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

    /// <summary>The prize is paid, and flies to where it is counted.</summary>
    IEnumerator CollectionRoutine(QuillmarGoodsList goods);
}

/// <summary>Shows the place in a race that has brought no prize, and what there is for taking part.</summary>
public interface IRaceLosingScreenView
{
    void Show();

    void ShowConsolation(QuillmarGoodsList goods);
}
