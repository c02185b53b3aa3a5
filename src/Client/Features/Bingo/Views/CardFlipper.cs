using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Lays out the cards in pages on top of each other, and turns them over.</summary>
public sealed class CardFlipper : BingoLoungeModuleBase
{
    /// <summary>The animation layer on which cards turn.</summary>
    private const int Turning = 1;

    private const float _flipDuration = 0.5f;

    private int _currentPage;

    /// <summary>The most cards on a page.</summary>
    public int mostColumns { get; set; } = 2;

    public float columnWidth { get; set; } = 406;

    /// <summary>The number of cards on a full page.</summary>
    private int Columns => Math.Min(Cards.Count, mostColumns);

    private IReadOnlyList<Node> Cards => Node.Children;

    /// <summary>Lays out all pages, with the first one on top.</summary>
    public void OrganizeItems()
    {
        for (var i = 0; i < Cards.Count; i++)
        {
            var isAlone = i == Cards.Count - 1 && Cards.Count % 2 == 1 && Cards.Count > 1;
            var place = i % Columns + (1 - Columns) / 2f + (isAlone ? 0.5f : 0);
            Cards[i].Position = new(columnWidth * place, 0);
            Turn(i, i < Columns ? "idle_front" : "idle_back");
        }
    }

    public void NextPage() => Run(SetPageAsync(_currentPage + 1));

    public void PreviousPage() => Run(SetPageAsync(_currentPage - 1));

    /// <summary>Turns to a page; after the last one comes the first.</summary>
    public IEnumerator SetPageAsync(int page)
    {
        if (Cards.Count == 0)
            yield break;
        var pages = (Cards.Count + Columns - 1) / Columns;
        page = (page + pages) % pages;
        if (page == _currentPage)
            yield break;
        using var turn = controller.Hold("a page that turns");
        TurnPage(_currentPage, "go_back");
        TurnPage(page, "go_front");
        _currentPage = page;
        services.PlaySound("bingo_swipe_card");
        yield return Wait.Seconds(_flipDuration);
    }

    public bool IsCardCurrentlyFocused(int itemIndex, out int page)
    {
        page = itemIndex / Math.Max(1, Columns);
        return page == _currentPage;
    }

    protected override void OnSetModel() { }

    protected override void OnPlanChanged() => _currentPage = 0;

    private void TurnPage(int page, string state)
    {
        for (var i = page * Columns; i < Math.Min((page + 1) * Columns, Cards.Count); i++)
            Turn(i, state);
    }

    private void Turn(int card, string state) =>
        Cards[card].Find<Animator>(includeInactive: true)!.Play(state, Turning);
}
