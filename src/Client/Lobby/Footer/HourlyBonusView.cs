namespace Kestrune.Client.Lobby;

/// <summary>The bonus that comes with the hours; until one is running, it is announced.</summary>
public class HourlyBonusView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _bonusTimerText = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
    }

    public void UpdateView() => _bonusTimerText.SetTextMapping("COMING SOON");
}
