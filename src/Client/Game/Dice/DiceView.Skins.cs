namespace Kestrune.Client.Game;

/// <summary>Loads and shows the skins of the dice. Each side throws dice with the skin that it has chosen.</summary>
public partial class DiceView
{
    /// <summary>Loads the view of the dice with a skin, from the server if the client doesn't have it.</summary>
    public static IPromise<Template> LoadTemplate(int skinId)
    {
        var template = BgAssetsCollection.shipped.Template($"coloreddice_{skinId}");
        Bg.Report($"Dice load request of id:{skinId} isCached:{template != null}");
        return template != null ? Promise.Resolved(template) : LaterSkins.Current.LoadDice(skinId);
    }

    /// <summary>Sets the skin of the dice that the side to move wants to throw.</summary>
    public void SetDiceSkinId(int skinId)
    {
        GetDiceInfo().desiredDice = skinId;
        CreateDice(skinId);
    }

    /// <summary>Loads the dice of a skin, so that the next throw can show them.</summary>
    public void CreateDice(int skinId)
    {
        if (GetColoredDice(skinId) != null)
        {
            Trace($"RollDice roll dice already loaded, aborting:{skinId}");
            return;
        }
        LoadTemplate(skinId)
            .Done(
                template =>
                {
                    // Another load of the same skin may have ended before.
                    if (GetColoredDice(skinId) != null)
                        return;
                    var dice = template.Create<ColoredDiceView>(_whiteDiceView.Node.Parent!);
                    dice.Node.Name = "DynamicRollDice_" + skinId;
                    dice.Node.Active = false;
                    _coloredDiceViews.Add(dice);
                    Bg.Report("RollDice with id loaded and created succesfully:" + skinId);
                },
                error => Bg.ReportError($"RollDice failed to download dice with skinId:{skinId} error:{error}")
            );
    }

    public ColoredDiceView? GetColoredDice(int skinId) => _coloredDiceViews.Find(dice => dice.skinId == skinId);

    public DiceInfo GetDiceInfo() => game.isPlayersTurn ? _playerDice : _oppDice;

    /// <summary>Shows the dice that the side to move has chosen, or its last ones while the chosen ones aren't loaded.</summary>
    public void SetColoredDice()
    {
        var info = GetDiceInfo();
        if (GetColoredDice(info.desiredDice) != null)
            info.currentDice = info.desiredDice;
        var dice = GetColoredDice(info.currentDice) ?? _whiteDiceView;
        if (_currentColoredDice != null && _currentColoredDice != dice)
            _currentColoredDice.Node.Active = false;
        _currentColoredDice = dice;
        Trace($"SetColoredDice skin:{dice.skinId} isPlayersTurn:{game.isPlayersTurn}");
        dice.Node.Active = true;
    }
}
