namespace Kestrune.Client.Game;

/// <summary>The tools that developers open by clicking five times on the star beside the player's level.</summary>
public partial class GameView
{
    private const int SecretClicks = 5;

    private Node? _qaView;

    /// <summary>Shows or hides the panel in which testers set up positions.</summary>
    public void SetQAView(bool isShown)
    {
        if (BgConsts.IsProdcution)
            return;
        if (_qaView == null)
        {
            _qaView = Bg.assets.templates.boardQA.Instantiate(Node);
            _qaView.Descendant("closeBtn")!.Get<Button>()!.OnClick.Add(() => SetQAView(false));
            BaseCheatsView.Create(typeof(BoardQaView), _qaView.Descendant("content")!);
        }
        _qaView.Active = isShown;
    }

    private void ListenForQa()
    {
        if (BgConsts.IsProdcution)
            return;
        var star = _playerSidePanel.Node.Descendant("xpIcon")!;
        star.Hittable = true;
        star.Add<Button>()
            .OnClick.Add(
                new SecretTaps(
                    SecretClicks,
                    () =>
                    {
                        Bg.Report("Here's QA MENU!");
                        SetQAView(true);
                    }
                ).Tap
            );
    }
}
