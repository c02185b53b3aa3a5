namespace Kestrune.Client.Game;

/// <summary>
/// How the player moves checkers by tapping: with one tap, which plays the largest possible die, or with two, which choose the
/// checker and its target.
/// </summary>
public class TapMethodModel
{
    private const string SAVE_KEY_TAP_METHOD_IS_SINGLE = "isSingleTapMethod";
    private const int FirstLevelWithSingleTap = 2;

    /// <summary>New players whose user id ends in one of these digits begin with two taps.</summary>
    public List<int>? doubleTapLastDigits { get; set; }

    public string saveKey => SAVE_KEY_TAP_METHOD_IS_SINGLE + Bg.M.player.user_id;

    /// <summary>Whether one tap moves a checker. The client chooses it at first, and the player can change it.</summary>
    public bool isSingleTap
    {
        get
        {
            var stored = Bg.M.localData;
            if (!stored.HasProperty(saveKey))
                isSingleTap = ChooseFirst();
            return stored.LoadBool(saveKey);
        }
        set => Bg.M.localData.SaveBool(saveKey, value);
    }

    private bool ChooseFirst()
    {
        var player = Bg.M.player;
        var isSingle =
            player.level >= FirstLevelWithSingleTap
            || doubleTapLastDigits?.Contains((int)(player.user_id % 10)) != true;
        Bg.Report(
            $"{nameof(TapMethodModel)} first time value assigned,method is single tap:{isSingle},user id :{player.user_id}"
        );
        return isSingle;
    }
}
