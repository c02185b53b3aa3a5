using System.Collections;
using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>A path of tiles, on which a token walks. Its routines end when the player has seen what they show.</summary>
public interface ICharacterBoardGameBoardView
{
    int tilesAmount { get; }

    /// <param name="showWarning">Whether a tile that doesn't exist is logged.</param>
    bool TryGetTile(int index, [NotNullWhen(true)] out ICharacterBoardGameTileView? tile, bool showWarning = true);

    /// <summary>Called when the token has passed a tile.</summary>
    void OnTilePassed(int index);

    /// <summary>Called when the token has stopped on a tile.</summary>
    IEnumerator OnTileLand(int index, bool wasAwardedGoods);

    /// <summary>
    /// The way along a snake or a ladder, in places of the scene from the tile that is left to the one that is reached; null
    /// where nothing is drawn, so that the way is straight.
    /// </summary>
    IReadOnlyList<SKPoint>? GetRoute(int from, int to);
}

public interface ICharacterBoardGameTileView
{
    /// <summary>The way in which the token leaves the tile.</summary>
    string movementType { get; }

    /// <summary>What the tile does, one of <see cref="TileTypes"/>.</summary>
    string tileType { get; }

    /// <summary>The node on which the token stands.</summary>
    Node characterPositionTransform { get; }

    /// <summary>The node on which ladders stand, and snakes have their heads.</summary>
    Node topIcon { get; }

    Node bottomIcon { get; }

    Animator? tileAnimator { get; }

    /// <summary>The animator of what lies on the tile.</summary>
    Animator? contentAnimator { get; }

    /// <summary>Shows what lies on the tile as it is won, without waiting for the end of that.</summary>
    void PlayTileGoodsAnimation(bool wasAwardedGoods);
}

/// <summary>The player's token.</summary>
public interface ICharacterBoardGameCharacterView
{
    Node characterTransform { get; }

    Animator anim { get; }

    /// <summary>
    /// The place of the token, measured from a tile's <see cref="ICharacterBoardGameTileView.characterPositionTransform"/>.
    /// </summary>
    SKPoint offsetFromTilePosition { get; }

    /// <summary>Moves the token from tile to tile.</summary>
    IEnumerator MoveCharacter(IReadOnlyList<int> tileIds, bool wasAwardedGoods);

    void PlayMovementSound(string movementType, int index = 0, bool isLooping = false);

    void StopSound(string movementType, int index = 0);

    void PlayTilePassedSound();
}
