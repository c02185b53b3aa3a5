using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Tournaments;

/// <summary>
/// The part that all popups for the end of a tournament or a round have: the two players, the player's way to the next ring,
/// and the prizes, which fly to the player's balance.
/// </summary>
public sealed class CupEndView : Component
{
    private const double PrizesFly = 1.2,
        CountTime = 0.9,
        BetweenStars = 0.12;

    /// <summary>Durations in seconds: the won coins first spread out, and then fly to the balance.</summary>
    private const float ScatterTime = 0.25f,
        FlightTime = 0.65f;

    private const int Stars = 6;

    private static readonly SKPoint BelowCoins = new(0, 45),
        Lower = new(0, 8),
        Lowest = new(0, 20),
        Middle = new(92, 0);

    [FromView]
    private readonly Node _trophy = null!,
        _coin = null!,
        _purse = null!,
        _purseCoin = null!,
        _xpStar = null!,
        _price = null!,
        _players = null!,
        _opponent = null!,
        _match = null!;

    [FromView(Optional = true)]
    private readonly Node? _hand = null,
        _theirCup = null;

    [FromView]
    private readonly AvatarView _playerAvatar = null!,
        _opponentAvatar = null!;

    [FromView]
    private readonly MultiImage _playerFlag = null!,
        _opponentFlag = null!;

    [FromView]
    private readonly TextField _playerName = null!,
        _opponentName = null!,
        _scoreText = null!,
        _purseText = null!,
        _priceText = null!,
        _matchToValTxt = null!,
        _word = null!;

    [FromView(Optional = true)]
    private readonly TextField? _why = null;

    [FromView]
    private readonly RingStepsView _ringSteps = null!;

    [FromView]
    private readonly XpProgressBarView _levelChip = null!;

    public RingStepsView ringSteps => _ringSteps;

    public TextField word => _word;

    public Node trophy => _trophy;

    public SKPoint coinTarget => _purseCoin.WorldCenter;

    public void ShowPlayers(string score)
    {
        var (player, opponent) = (Bg.M.player, Bg.M.opponent);
        _playerAvatar.SetModel(player);
        _opponentAvatar.SetModel(opponent);
        _playerFlag.SetFlagSprite(player.country);
        _opponentFlag.SetFlagSprite(opponent.country);
        _playerName.SetName(player.nickname);
        _opponentName.SetName(opponent.nickname);
        _scoreText.text = score;
    }

    /// <summary>Shows how many points were needed to win the match; 0 hides that number.</summary>
    public void ShowMatch(int points, bool hasCoins)
    {
        _match.Active = points > 0;
        _matchToValTxt.text = $"{points}";
        _match.Offset = hasCoins ? BelowCoins : default;
        // Without coins the score has more room.
        _scoreText.Node.Offset =
            hasCoins ? default
            : points > 0 ? Lower
            : Lowest;
    }

    /// <summary>Hides the opponent, and moves the player to the middle.</summary>
    public void HideOpponent()
    {
        _opponent.Active = false;
        _players.Offset = Middle;
    }

    /// <param name="isSecond">Whether the player has come second in a knock-out tournament, for which there is a medal.</param>
    /// <param name="isChampion">Whether the opponent has won the tournament.</param>
    /// <param name="why">Why the player has lost; empty when there is nothing to explain.</param>
    public void ShowLoss(bool isSecond, bool isChampion, string why)
    {
        _why!.text = why;
        _hand!.Active = !isSecond;
        _theirCup!.Active = isChampion;
    }

    /// <summary>Shows how many coins it costs to enter the tournament again; 0 hides the price.</summary>
    public void ShowPrice(long coins)
    {
        _price.Active = coins > 0;
        _priceText.text = Currency.Long(coins);
    }

    /// <summary>Lets the picture of the result drop in, then coins fly to the balance and stars to the level.</summary>
    public void Begin(long coins, long xp)
    {
        var balance = Bg.M.player.balance;
        Write(balance - coins);
        if (Bg.M.game is { lastLevel: > 0 } game)
            _levelChip.UpdateTexts(game.lastLevel, (float)game.lastXpProgressRatio);
        Node.Get<Animator>()!.Play("show");
        Run(Pay());

        IEnumerator Pay()
        {
            yield return Wait.Seconds(PrizesFly);
            if (coins > 0)
                Bg.C.cometEffects.CreateCoinBurst(
                    _coin.WorldCenter,
                    PrizeFlight.Coins(coins) with
                    {
                        ScatterTime = ScatterTime,
                        Seconds = FlightTime,
                    },
                    () => _purse.Tween().Number(balance - coins, balance, CountTime, now => Write((long)now))
                );
            for (var i = 0; i < Stars && xp > 0; i++)
            {
                Bg.C.cometEffects.controller.CreateTrail("xpStar", _trophy.WorldCenter, _xpStar.WorldCenter);
                yield return Wait.Seconds(BetweenStars);
            }
            _levelChip.AnimateProgress(-1, -1);
        }
    }

    private void Write(long balance) => _purseText.text = Currency.Long(balance);
}
