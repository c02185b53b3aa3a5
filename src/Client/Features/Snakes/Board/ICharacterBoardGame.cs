using System.Collections;
using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>A board of tiles on which a token walks. Its routines end when the player has seen what they show.</summary>
public interface ICharacterBoardGameBoardView
{
    int tilesAmount { get; }

    /// <param name="showWarning">Whether an error is logged if the tile doesn't exist.</param>
    bool TryGetTile(int index, [NotNullWhen(true)] out ICharacterBoardGameTileView? tile, bool showWarning = true);

    /// <summary>Called when the token has passed a tile.</summary>
    void OnTilePassed(int index);

    /// <summary>Called when the token has stopped on a tile.</summary>
    IEnumerator OnTileLand(int index, bool wasAwardedGoods);

    /// <summary>
    /// The points of the winding snake along which the token slides down, in the coordinates of the scene; null where the token
    /// moves straight, such as on a ladder.
    /// </summary>
    IReadOnlyList<SKPoint>? GetRoute(int from, int to);
}

/// <summary>A tile of a board on which a token walks.</summary>
public interface ICharacterBoardGameTileView
{
    /// <summary>How the token leaves the tile, such as by walking or by climbing a ladder.</summary>
    string movementType { get; }

    /// <summary>What the tile does, one of <see cref="TileTypes"/>.</summary>
    string tileType { get; }

    /// <summary>The node on which the token stands.</summary>
    Node characterPositionTransform { get; }

    /// <summary>The node at which a ladder begins, or a snake's tail ends.</summary>
    Node topIcon { get; }

    /// <summary>The node at which a ladder ends, or a snake has its head.</summary>
    Node bottomIcon { get; }

    Animator? tileAnimator { get; }

    /// <summary>The animator of what lies on the tile.</summary>
    Animator? contentAnimator { get; }

    /// <summary>Starts the animation of what lies on the tile, and doesn't wait for its end.</summary>
    void PlayTileGoodsAnimation(bool wasAwardedGoods);
}

/// <summary>The player's token, which walks on a board of tiles.</summary>
public interface ICharacterBoardGameCharacterView
{
    Node characterTransform { get; }

    Animator anim { get; }

    /// <summary>
    /// The distance of the token from a tile's <see cref="ICharacterBoardGameTileView.characterPositionTransform"/>.
    /// </summary>
    SKPoint offsetFromTilePosition { get; }

    /// <summary>Moves the token to each of these tiles in turn.</summary>
    IEnumerator MoveCharacter(IReadOnlyList<int> tileIds, bool wasAwardedGoods);

    void PlayMovementSound(string movementType, int index = 0, bool isLooping = false);

    void StopSound(string movementType, int index = 0);

    void PlayTilePassedSound();
}
