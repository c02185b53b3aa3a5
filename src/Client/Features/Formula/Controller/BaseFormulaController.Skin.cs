namespace Kestrune.Client.Features.Formula;

/// <summary>The part of the formula's controller that finds pictures and views by their names.</summary>
public abstract partial class BaseFormulaController
{
    private const string SPRITE_ORB_PREFIX = "NC_Orb_";
    private const string SPRITE_ORB_ALPHA_PREFIX = "NC_OrbAlpha_";
    private const string SPRITE_BROKEN_ORB_PREFIX = "NC_BrokenOrb_";
    private const string SPRITE_ORB_GLOW_PREFIX = "NC_OrbGlow_";
    private const string SPRITE_ORB_REFLECTION_PREFIX = "NC_OrbReflection_";
    private const string TEMPLATE_CORRECT_BALLS = "NC_CorrectBallsTemplate_";

    public Sprite? GetOrbSprite(int color) => GetSprite($"{SPRITE_ORB_PREFIX}{color}");

    /// <summary>The picture of a shining orb.</summary>
    public Sprite? GetOrbAlphaSprite(int color) => GetSprite($"{SPRITE_ORB_ALPHA_PREFIX}{color}");

    public Sprite? GetBrokenOrbSprite(int color) => GetSprite($"{SPRITE_BROKEN_ORB_PREFIX}{color}");

    /// <summary>The picture of the light around an orb, without the orb.</summary>
    public Sprite? GetOrbGlowSprite(int color) => GetSprite($"{SPRITE_ORB_GLOW_PREFIX}{color}");

    /// <summary>The picture of the light that an orb throws into the hollow in which it lies.</summary>
    public Sprite? GetOrbReflectionSprite(int color) => GetSprite($"{SPRITE_ORB_REFLECTION_PREFIX}{color}");

    public Template? GetBankOrbTemplate() => FindTemplate("NC_FormulaBankOrb");

    public Template? GetCurrentGuessOrbTemplate() => FindTemplate("NC_FormulaCurrentGuessOrb");

    public Template? GetHistoryRowTemplate() => FindTemplate("NC_FormulaHistoryRow");

    public Template? GetHistoryOrbTemplate() => FindTemplate("NC_FormulaHistoryOrb");

    public Template? GetConfirmedParticlesTemplate() => FindTemplate("NC_FormulaConfirmedParticleView");

    /// <summary>The view of the stone that has as many sockets as the present code has orbs.</summary>
    public Template? GetCurrentCorrectOrbsTemplate() =>
        FindTemplate($"{TEMPLATE_CORRECT_BALLS}{currentGuessRowOrbsCount}");

    /// <summary>Finds a picture in the skin, or among the usual orbs.</summary>
    private Sprite? GetSprite(string key)
    {
        var sprite = skin?.sprites.GetValueOrDefault(key) ?? OrbPictures.All.GetValueOrDefault(key);
        if (sprite == null)
            QuillmarLogger.Error($"{GetType().Name}: GetSprite: skin does not contain {key}");
        return sprite;
    }
}
