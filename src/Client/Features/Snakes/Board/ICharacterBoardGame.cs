using System.Collections;
using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>A path of tiles, on which a token walks. What returns a routine ends when it was seen.</summary>
public interface ICharacterBoardGameBoardView
{
    int tilesAmount { get; }

    /// <param name="showWarning">Reports a tile that there isn't.</param>
    bool TryGetTile(int index, [NotNullWhen(true)] out ICharacterBoardGameTileView? tile, bool showWarning = true);

    /// <summary>The token has come past.</summary>
    void OnTilePassed(int index);

    /// <summary>The token has stopped there.</summary>
    IEnumerator OnTileLand(int index, bool wasAwardedGoods);

    /// <summary>
    /// The way along a snake or a ladder, in world positions from the tile that is left to the one that is reached. None where
    /// nothing is drawn: it is straight then.
    /// </summary>
    IReadOnlyList<SKPoint>? GetRoute(int from, int to);
}

public interface ICharacterBoardGameTileView
{
    /// <summary>How the token leaves it.</summary>
    string movementType { get; }

    /// <summary>One of <see cref="TileTypes"/>.</summary>
    string tileType { get; }

    /// <summary>The place where the token stands.</summary>
    Node characterPositionTransform { get; }

    /// <summary>Where ladders stand on it, and snakes have their heads.</summary>
    Node topIcon { get; }

    Node bottomIcon { get; }

    Animator? tileAnimator { get; }

    /// <summary>That of what lies on the tile.</summary>
    Animator? contentAnimator { get; }

    /// <summary>Shows what lies on the tile as it is won, and doesn't wait for it.</summary>
    void PlayTileGoodsAnimation(bool wasAwardedGoods);
}

/// <summary>The player's token.</summary>
public interface ICharacterBoardGameCharacterView
{
    Node characterTransform { get; }

    Animator anim { get; }

    /// <summary>From a tile's <see cref="ICharacterBoardGameTileView.characterPositionTransform"/>.</summary>
    SKPoint offsetFromTilePosition { get; }

    /// <summary>Walks from stop to stop.</summary>
    IEnumerator MoveCharacter(IReadOnlyList<int> tileIds, bool wasAwardedGoods);

    void PlayMovementSound(string movementType, int index = 0, bool isLooping = false);

    void StopSound(string movementType, int index = 0);

    void PlayTilePassedSound();
}
