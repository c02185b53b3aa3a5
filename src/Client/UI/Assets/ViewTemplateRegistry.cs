/*
 * Gives the template of each view a named property with a SceneObjectRef, which is little more
 * than a path. Making the registry reads no templates: a path is looked up in the loaded content
 * when Load, Get or Instantiate is called on its reference. The properties are also the data
 * behind all, which collects them by reflection, and Find searches all for a path. So a new public
 * property of type SceneObjectRef takes part in both without further registration.
 * BgAssetsCollection holds one registry in its templates property.
 */
namespace Kestrune.Client.UI;

/// <summary>
/// The templates of the client's views, popups and effects. Names that end in _4x3 are for screens of that shape; of
/// these, only the game's template differs from the usual one.
/// </summary>
public sealed class ViewTemplateRegistry
{
    /// <summary>
    /// With nameof, the property's name is the path, so renaming the property also changes which
    /// template is asked for. The compiler accepts such a rename, and a mismatch shows up at run
    /// time: when the lookup yields null, Get reports an error and returns null, Load gives a
    /// rejected promise and Instantiate throws FileNotFoundException. To rename a property and keep
    /// its template, put the old name in place of nameof as a literal.
    /// </summary>
    public SceneObjectRef lobby { get; } = new(nameof(lobby));
    public SceneObjectRef room { get; } = new(nameof(room));
    public SceneObjectRef eventTray { get; } = new(nameof(eventTray));
    public SceneObjectRef lobbyCashTable { get; } = new(nameof(lobbyCashTable));
    public SceneObjectRef lobbyTournamentTable { get; } = new(nameof(lobbyTournamentTable));
    public SceneObjectRef game_16x9 { get; } = new(nameof(game_16x9));
    /// <summary>
    /// This reference has a path of its own, so Find can tell it apart from game_16x9. The registry
    /// doesn't look at the screen; the caller has to choose between the two.
    /// </summary>
    public SceneObjectRef game_4x3 { get; } = new(nameof(game_4x3));
    public SceneObjectRef gameBackground { get; } = new(nameof(gameBackground));
    public SceneObjectRef tournaments { get; } = new(nameof(tournaments));
    public SceneObjectRef tourneyLobby { get; } = new(nameof(tourneyLobby));
    public SceneObjectRef waitingRoom { get; } = new(nameof(waitingRoom));
    public SceneObjectRef tourneyPyramid { get; } = new(nameof(tourneyPyramid));
    public SceneObjectRef seriesFindPlayer { get; } = new(nameof(seriesFindPlayer));
    public SceneObjectRef seriesLobby { get; } = new(nameof(seriesLobby));
    public SceneObjectRef tourneyLBEntry { get; } = new(nameof(tourneyLBEntry));
    public SceneObjectRef tourneyLobbyRound { get; } = new(nameof(tourneyLobbyRound));
    public SceneObjectRef seriesLobbyRound { get; } = new(nameof(seriesLobbyRound));
    public SceneObjectRef waitingPlayer { get; } = new(nameof(waitingPlayer));
    /// <summary>
    /// IsLoaded turns true through Load alone. Views made from this reference with Instantiate
    /// leave it false, so it doesn't tell whether a template is already in use.
    /// </summary>
    public SceneObjectRef spinner { get; } = new(nameof(spinner));
    public SceneObjectRef tooltips { get; } = new(nameof(tooltips));
    public SceneObjectRef ftueLeaguesLobby { get; } = new(nameof(ftueLeaguesLobby));
    public SceneObjectRef cupTrophy { get; } = new(nameof(cupTrophy));
    public SceneObjectRef ringTrophy { get; } = new(nameof(ringTrophy));
    public SceneObjectRef diceTrophy { get; } = new(nameof(diceTrophy));
    public SceneObjectRef diceTrophySettings { get; } = new(nameof(diceTrophySettings));
    public SceneObjectRef albumsTrophy { get; } = new(nameof(albumsTrophy));
    public SceneObjectRef boardTrophy { get; } = new(nameof(boardTrophy));
    public SceneObjectRef settings { get; } = new(nameof(settings));
    public SceneObjectRef settingsFull { get; } = new(nameof(settingsFull));
    public SceneObjectRef langSelect { get; } = new(nameof(langSelect));
    public SceneObjectRef tapMethodSelect { get; } = new(nameof(tapMethodSelect));
    public SceneObjectRef social { get; } = new(nameof(social));
    public SceneObjectRef findGame { get; } = new(nameof(findGame));
    public SceneObjectRef exitGame { get; } = new(nameof(exitGame));
    public SceneObjectRef userProfile { get; } = new(nameof(userProfile));
    public SceneObjectRef avatarShop { get; } = new(nameof(avatarShop));
    public SceneObjectRef message { get; } = new(nameof(message));
    public SceneObjectRef question { get; } = new(nameof(question));
    public SceneObjectRef levelup { get; } = new(nameof(levelup));
    public SceneObjectRef noMovesPossible { get; } = new(nameof(noMovesPossible));
    public SceneObjectRef startGameTurn { get; } = new(nameof(startGameTurn));
    public SceneObjectRef preloader { get; } = new(nameof(preloader));
    public SceneObjectRef outOf { get; } = new(nameof(outOf));

    public SceneObjectRef outOfTime { get; } = new(nameof(outOfTime));
    public SceneObjectRef opponentResign { get; } = new(nameof(opponentResign));
    public SceneObjectRef keepPlaying { get; } = new(nameof(keepPlaying));
    public SceneObjectRef playForFun { get; } = new(nameof(playForFun));
    public SceneObjectRef sharePicture { get; } = new(nameof(sharePicture));

    public SceneObjectRef shareAnswer { get; } = new(nameof(shareAnswer));
    public SceneObjectRef summaryWin { get; } = new(nameof(summaryWin));
    public SceneObjectRef summaryLose { get; } = new(nameof(summaryLose));
    public SceneObjectRef summaryPersonalBanner { get; } = new(nameof(summaryPersonalBanner));
    public SceneObjectRef tourneyWin { get; } = new(nameof(tourneyWin));
    public SceneObjectRef tourneyWinRound { get; } = new(nameof(tourneyWinRound));
    public SceneObjectRef tourneyWinGame { get; } = new(nameof(tourneyWinGame));
    /// <summary>
    /// The exact spelling of the property is the path. Find compares paths with case and letter by
    /// letter, so "TourneyLoose" wouldn't match and would give a fresh reference to that other
    /// path.
    /// </summary>
    public SceneObjectRef tourneyLoose { get; } = new(nameof(tourneyLoose));
    public SceneObjectRef tourneyWatchEnd { get; } = new(nameof(tourneyWatchEnd));
    public SceneObjectRef seriesEndGame { get; } = new(nameof(seriesEndGame));
    public SceneObjectRef seriesEndRound { get; } = new(nameof(seriesEndRound));
    public SceneObjectRef seriesExitGame { get; } = new(nameof(seriesExitGame));
    public SceneObjectRef challengesInfo { get; } = new(nameof(challengesInfo));
    public SceneObjectRef doubleAccepted { get; } = new(nameof(doubleAccepted));
    public SceneObjectRef doubleRequest { get; } = new(nameof(doubleRequest));
    public SceneObjectRef redoubleRequest { get; } = new(nameof(redoubleRequest));
    public SceneObjectRef waitForDoubleRequest { get; } = new(nameof(waitForDoubleRequest));
    public SceneObjectRef bonusOk { get; } = new(nameof(bonusOk));
    public SceneObjectRef bonusError { get; } = new(nameof(bonusError));
    public SceneObjectRef insufficientFunds { get; } = new(nameof(insufficientFunds));
    public SceneObjectRef sendGiftsSub { get; } = new(nameof(sendGiftsSub));
    public SceneObjectRef rateUs { get; } = new(nameof(rateUs));
    public SceneObjectRef piggy { get; } = new(nameof(piggy));
    /// <summary>
    /// Its path is piggyInfo. The path piggy/info is a different one and belongs to
    /// piggyEvolutionInfo.
    /// </summary>
    public SceneObjectRef piggyInfo { get; } = new(nameof(piggyInfo));
    public SceneObjectRef trophies { get; } = new(nameof(trophies));
    public SceneObjectRef activeChallenges { get; } = new(nameof(activeChallenges));
    public SceneObjectRef leaderBoards { get; } = new(nameof(leaderBoards));
    public SceneObjectRef challenges { get; } = new(nameof(challenges));
    public SceneObjectRef contests { get; } = new(nameof(contests));
    public SceneObjectRef infoContest { get; } = new(nameof(infoContest));
    public SceneObjectRef contestRewards { get; } = new(nameof(contestRewards));
    public SceneObjectRef newContent { get; } = new(nameof(newContent));
    /// <summary>
    /// Unlike the suffix _4x3 on the schooling views, this one is part of the path. newContent,
    /// newContent_Album and newContent_Dice are three separate lookups, and none stands in for
    /// another that is missing.
    /// </summary>
    public SceneObjectRef newContent_Album { get; } = new(nameof(newContent_Album));
    public SceneObjectRef newContent_Dice { get; } = new(nameof(newContent_Dice));
    /// <summary>
    /// A literal lets the path differ from the property's name. Find goes by the path:
    /// Find("album") returns this reference, whereas Find("albumPopup") matches nothing and makes a
    /// new one, whose template is then looked up as albumPopup.
    /// </summary>
    public SceneObjectRef albumPopup { get; } = new("album");
    public SceneObjectRef megaBonus { get; } = new(nameof(megaBonus));
    public SceneObjectRef wheelForMoney { get; } = new(nameof(wheelForMoney));
    public SceneObjectRef wheelMgap { get; } = new(nameof(wheelMgap));
    public SceneObjectRef coinsForPointsInfo { get; } = new(nameof(coinsForPointsInfo));
    public SceneObjectRef error { get; } = new(nameof(error));
    public SceneObjectRef disconnect { get; } = new(nameof(disconnect));
    public SceneObjectRef maintenance { get; } = new(nameof(maintenance));
    public SceneObjectRef noConnection { get; } = new(nameof(noConnection));
    public SceneObjectRef oppDisconnect { get; } = new(nameof(oppDisconnect));
    public SceneObjectRef otherDeviceConnected { get; } = new(nameof(otherDeviceConnected));
    public SceneObjectRef inactivity { get; } = new(nameof(inactivity));
    public SceneObjectRef loginStatus { get; } = new(nameof(loginStatus));
    public SceneObjectRef connectedFromStore { get; } = new(nameof(connectedFromStore));
    public SceneObjectRef fbConnect { get; } = new(nameof(fbConnect));
    public SceneObjectRef signIn { get; } = new(nameof(signIn));
    public SceneObjectRef fbLogOut { get; } = new(nameof(fbLogOut));
    public SceneObjectRef fbReconnect { get; } = new(nameof(fbReconnect));
    public SceneObjectRef endedPlans { get; } = new(nameof(endedPlans));
    public SceneObjectRef timeUp { get; } = new(nameof(timeUp));
    public SceneObjectRef invitedFriendsBonus { get; } = new(nameof(invitedFriendsBonus));
    public SceneObjectRef playWithFriendsInvitation { get; } = new(nameof(playWithFriendsInvitation));
    public SceneObjectRef playWithFriendsSlider { get; } = new(nameof(playWithFriendsSlider));
    public SceneObjectRef leaderboardInviteFriends { get; } = new(nameof(leaderboardInviteFriends));
    public SceneObjectRef unavailableReward { get; } = new(nameof(unavailableReward));
    public SceneObjectRef paymentSuccessful { get; } = new(nameof(paymentSuccessful));
    public SceneObjectRef paymentUnSuccessful { get; } = new(nameof(paymentUnSuccessful));
    public SceneObjectRef liquidity { get; } = new(nameof(liquidity));
    public SceneObjectRef updateVersion { get; } = new(nameof(updateVersion));
    public SceneObjectRef promotionPopup { get; } = new(nameof(promotionPopup));
    public SceneObjectRef imsActionPopup { get; } = new(nameof(imsActionPopup));
    public SceneObjectRef imsActionWithTemplate { get; } = new(nameof(imsActionWithTemplate));
    public SceneObjectRef openTablePopup { get; } = new(nameof(openTablePopup));
    public SceneObjectRef cashierPopup { get; } = new(nameof(cashierPopup));
    public SceneObjectRef areYouSure { get; } = new(nameof(areYouSure));
    public SceneObjectRef imsAdventPopup { get; } = new(nameof(imsAdventPopup));
    public SceneObjectRef variantRoomPopup { get; } = new(nameof(variantRoomPopup));
    public SceneObjectRef slotsMachine { get; } = new(nameof(slotsMachine));
    public SceneObjectRef lottery { get; } = new(nameof(lottery));
    public SceneObjectRef infoCash { get; } = new(nameof(infoCash));
    public SceneObjectRef infoTourney { get; } = new(nameof(infoTourney));
    public SceneObjectRef debugView { get; } = new(nameof(debugView));
    public SceneObjectRef sendLog { get; } = new(nameof(sendLog));
    public SceneObjectRef boardQA { get; } = new(nameof(boardQA));
    public SceneObjectRef coin { get; } = new(nameof(coin));
    public SceneObjectRef star { get; } = new(nameof(star));
    public SceneObjectRef firefly { get; } = new(nameof(firefly));
    public SceneObjectRef endGameCoin { get; } = new(nameof(endGameCoin));
    public SceneObjectRef challengeHeaderCoin { get; } = new(nameof(challengeHeaderCoin));
    public SceneObjectRef prizeAmount { get; } = new(nameof(prizeAmount));
    /// <summary>
    /// Paths are written with a forward slash. On loading, ToAssetPath turns backslashes into
    /// slashes, but Find compares the text as it stands: given album\packBoard, it misses this
    /// entry and returns a new reference, which then loads the same template.
    /// </summary>
    public SceneObjectRef packBoard { get; } = new("album/packBoard");
    public SceneObjectRef packReceived { get; } = new(nameof(packReceived));
    public SceneObjectRef chestReceived { get; } = new(nameof(chestReceived));
    public SceneObjectRef miniHeader { get; } = new(nameof(miniHeader));
    public SceneObjectRef miniGoods { get; } = new(nameof(miniGoods));
    public SceneObjectRef miniPacks { get; } = new(nameof(miniPacks));
    public SceneObjectRef questBoostGame { get; } = new(nameof(questBoostGame));
    public SceneObjectRef luckySevenDiceDouble { get; } = new(nameof(luckySevenDiceDouble));
    public SceneObjectRef luckySevenDiceSumSeven { get; } = new(nameof(luckySevenDiceSumSeven));
    public SceneObjectRef miniGame { get; } = new(nameof(miniGame));
    /// <summary>
    /// A property's name can't contain a slash, so a path with a folder in it can't come from
    /// nameof and needs a literal.
    /// </summary>
    public SceneObjectRef miniGameInfo { get; } = new("miniGame/info");
    public SceneObjectRef topical { get; } = new(nameof(topical));
    public SceneObjectRef tooltipBase { get; } = new(nameof(tooltipBase));
    public SceneObjectRef preloaderView { get; } = new(nameof(preloaderView));
    public SceneObjectRef cannonQuest { get; } = new(nameof(cannonQuest));
    public SceneObjectRef sagaQuest { get; } = new(nameof(sagaQuest));
    public SceneObjectRef diceQuest { get; } = new(nameof(diceQuest));
    public SceneObjectRef questInfo { get; } = new(nameof(questInfo));
    public SceneObjectRef questGame { get; } = new(nameof(questGame));
    /// <summary>
    /// Find("questTable") returns the same object as this property, so a Load through either is
    /// seen by both in IsLoaded.
    /// </summary>
    public SceneObjectRef specialTable { get; } = new("questTable");
    public SceneObjectRef goods3D { get; } = new("quests/greatPrize");
    public SceneObjectRef picker { get; } = new(nameof(picker));
    public SceneObjectRef pickerInfo { get; } = new("picker/info");
    public SceneObjectRef piggyEvolution { get; } = new(nameof(piggyEvolution));
    /// <summary>
    /// The folder is piggy, although the property piggyEvolution has the path piggyEvolution. The
    /// place of an info view therefore can't be worked out from its main view's path.
    /// </summary>
    public SceneObjectRef piggyEvolutionInfo { get; } = new("piggy/info");
    /// <summary>
    /// The path is diceboard, so Find("monopoly") doesn't lead here. The key Monopoly_Coins_Tier in
    /// GoodsVariants isn't tied to this path either; it leads to goods/coins.
    /// </summary>
    public SceneObjectRef monopoly { get; } = new("diceboard");
    public SceneObjectRef deleteAccountPopup { get; } = new(nameof(deleteAccountPopup));
    public SceneObjectRef help { get; } = new(nameof(help));
    public SceneObjectRef emptyPopup { get; } = new(nameof(emptyPopup));
    public SceneObjectRef bingo { get; } = new(nameof(bingo));
    public SceneObjectRef raceEvolution { get; } = new("race");
    public SceneObjectRef crafting { get; } = new(nameof(crafting));
    public SceneObjectRef craftingDoctor { get; } = new(nameof(craftingDoctor));
    public SceneObjectRef snl { get; } = new("snakes");
    public SceneObjectRef achievements { get; } = new(nameof(achievements));
    /// <summary>
    /// The name and the path are spelt differently, and the literal decides. Renaming this property
    /// leaves its template as it is, in contrast to puzzleInGameNotificaiton, whose name is its
    /// path.
    /// </summary>
    public SceneObjectRef achievementsNotifcation { get; } = new("achievements/notification");
    public SceneObjectRef lavaQuestPopup { get; } = new("lava");
    public SceneObjectRef lavaQuestEndGameLosePopup { get; } = new(nameof(lavaQuestEndGameLosePopup));
    public SceneObjectRef schoolingEndGameSummary { get; } = new(nameof(schoolingEndGameSummary));
    public SceneObjectRef schoolingFindGamePopup { get; } = new(nameof(schoolingFindGamePopup));
    public SceneObjectRef schoolingFirstTimeLoadPopup { get; } = new(nameof(schoolingFirstTimeLoadPopup));
    public SceneObjectRef schoolingPopup { get; } = new(nameof(schoolingPopup));
    public SceneObjectRef schoolingTooltipGameView { get; } = new(nameof(schoolingTooltipGameView));
    /// <summary>
    /// Takes the name of the property above, not its own, so both have the path
    /// schoolingTooltipGameView and make the same view. They are still two objects: a Load on one
    /// leaves the other's IsLoaded false.
    /// </summary>
    public SceneObjectRef schoolingTooltipGameView_4x3 { get; } = new(nameof(schoolingTooltipGameView));
    public SceneObjectRef schoolingNormalHowToPlay { get; } = new(nameof(schoolingNormalHowToPlay));
    /// <summary>
    /// Pairs like this make all yield the same path twice, so code that builds a dictionary by path
    /// from all has to allow for duplicates.
    /// </summary>
    public SceneObjectRef schoolingNormalHowToPlay_4x3 { get; } = new(nameof(schoolingNormalHowToPlay));
    public SceneObjectRef schoolingGameTwoThreeHowToPlay { get; } = new(nameof(schoolingGameTwoThreeHowToPlay));
    public SceneObjectRef schoolingGameTwoThreeHowToPlay_4x3 { get; } = new(nameof(schoolingGameTwoThreeHowToPlay));
    public SceneObjectRef schoolingAlternativeHowToPlay { get; } = new(nameof(schoolingAlternativeHowToPlay));
    public SceneObjectRef schoolingAlternativeHowToPlay_4x3 { get; } = new(nameof(schoolingAlternativeHowToPlay));
    public SceneObjectRef schoolingNewAlternativeEndGameSummary { get; } =
        new(nameof(schoolingNewAlternativeEndGameSummary));
    /// <summary>
    /// Find returns the first entry of all with an equal path, so of such a pair it gives one
    /// reference, and the other is reached through its property. To give this shape a template of
    /// its own, name this property in nameof and add a template under that path; Find then tells
    /// the two apart.
    /// </summary>
    public SceneObjectRef schoolingNewAlternativeEndGameSummary_4x3 { get; } =
        new(nameof(schoolingNewAlternativeEndGameSummary));
    public SceneObjectRef battlepass { get; } = new(nameof(battlepass));
    public SceneObjectRef battlepassOffer { get; } = new(nameof(battlepassOffer));
    public SceneObjectRef battlepassFeatureButton { get; } = new(nameof(battlepassFeatureButton));
    public SceneObjectRef battlepassEndOfSeasonPopup { get; } = new(nameof(battlepassEndOfSeasonPopup));
    /// <summary>
    /// The path leaves out the word Popup, as it does for puzzlePopup and leaguesPopup, while
    /// promotionPopup and cashierPopup keep it. Read the path here before passing one to Find, as a
    /// wrong guess isn't reported until the new reference is used.
    /// </summary>
    public SceneObjectRef stickersPopup { get; } = new("stickers");
    public SceneObjectRef puzzlePopup { get; } = new("puzzle");
    /// <summary>
    /// nameof passes this exact spelling on as the path, so the template has to bear the same name,
    /// and the two must change together.
    /// </summary>
    public SceneObjectRef puzzleInGameNotificaiton { get; } = new(nameof(puzzleInGameNotificaiton));
    public SceneObjectRef tileMatchingPopup { get; } = new("tiles");
    public SceneObjectRef formulaPopup { get; } = new("formula");
    public SceneObjectRef leaguesPopup { get; } = new("leagues");
    public SceneObjectRef milestonePopup { get; } = new("milestone");
    public SceneObjectRef externalPaymentChoice { get; } = new(nameof(externalPaymentChoice));
    public SceneObjectRef checkout { get; } = new(nameof(checkout));
    /// <summary>
    /// For all to include a property, its declared type must be exactly SceneObjectRef; one
    /// declared as ResourceRef&lt;Template&gt; would be left out. The dictionary goodsVariants is
    /// left out for the same reason, so Find("goods/coins") makes a new reference at each call
    /// instead of returning one from that dictionary. Such references aren't stored, and all runs
    /// its reflection again for each search, so code that needs a template often should keep the
    /// reference it got.
    /// </summary>
    public SceneObjectRef testPayment { get; } = new(nameof(testPayment));

    /// <summary>The templates of goods by kind and place, such as Coins_OneSize.</summary>
    public IReadOnlyDictionary<string, SceneObjectRef> goodsVariants { get; } = GoodsVariants.All();

    /// <summary>Finds the template of a view by its path. For an unknown path, a new reference is made.</summary>
    public SceneObjectRef Find(string path) => all.FirstOrDefault(entry => entry.path == path) ?? new(path);

    /// <summary>All templates that this class declares, in the order of their declaration.</summary>
    public IEnumerable<SceneObjectRef> all =>
        GetType()
            .GetProperties()
            .Where(entry => entry.PropertyType == typeof(SceneObjectRef))
            .Select(entry => (SceneObjectRef)entry.GetValue(this)!);
}
