namespace Kestrune.Client.Features.Album;

/// <summary>Shows while a bingo runs how many packs of a kind also hold bingo balls.</summary>
public sealed class AlbumBingoPackModule : Component
{
    [FromView]
    private readonly Node _amountOfBingoPacksContainer = null!;

    [FromView]
    private readonly Label _amountOfBingoPacksText = null!;

    public void ShowTotalPacksWithBingoItems(int count)
    {
        _amountOfBingoPacksContainer.Active = count > 0 && Bg.C.bingo.isPlanActive;
        _amountOfBingoPacksText.Text = $"{count}";
    }
}

/// <summary>Shows below the packs how long the bingo still runs.</summary>
public sealed class AlbumBingoInventoryIndicatorView : BaseAlbumView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _timerText = null!;

    protected override void OnModel()
    {
        ShowOn(Show, Bg.C.bingo.onPlanChanged, Bg.C.bingo.onPlanTimerEnd);
        Listen(Bg.C.bingo.onPlanTimerUpdate, ShowTime);
        Show();
    }

    private void Show()
    {
        _container.Active = Bg.C.bingo.isPlanActive;
        ShowTime(Bg.C.bingo.remainingSeconds);
    }

    private void ShowTime(int seconds) => services.ShowTimeLeft(_timerText, seconds, "album bingo ends in");
}
