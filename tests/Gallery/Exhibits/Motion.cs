namespace Kestrune.Gallery;

/// <summary>Confetti and flying coins.</summary>
public static class Motion
{
    [Exhibit(After = 0.7)]
    public static void Confetti(Node screen) => Views.Show("confetti", screen);

    [Exhibit(After = 0.75)]
    public static void FlyingCoins(Node screen)
    {
        var view = Views.Show("flyingCoins", screen);
        var (bag, balance) = (view.Descendant("bag")!, view.Descendant("balance")!);
        var icon = balance.Descendant("icon")!;
        var coins = new Flight { Picture = Views.Package.Sprite("coin"), Count = 12 };
        Fly();
        bag.Get<Button>()!.OnClick.Add(Fly);

        void Fly() =>
            coins.Start(
                screen,
                bag,
                icon,
                number =>
                {
                    balance.Find<Label>()!.Text = $"{48_250 + (number + 1) * 100:N0}";
                    balance.Tween().Kill(complete: true);
                    balance.Tween().PunchScale(0.12, 0.2, 1);
                    screen.Scene.System<Sounds>().Play("SOUND_COIN_TRAIL");
                }
            );
    }
}
