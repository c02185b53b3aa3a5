namespace Kestrune.Stage;

/// <summary>
/// Limits the memory for rendered sounds. Those that were unused for longest are dropped, and rendered again when they are
/// needed.
/// </summary>
internal sealed class RenderedSounds
{
    private const long MostBytes = 80_000_000;

    /// <summary>The recipes with rendered takes, the one that was unused for longest first.</summary>
    private readonly List<Recipe> _recipes = [];

    public void Use(Recipe recipe)
    {
        lock (_recipes)
        {
            _recipes.Remove(recipe);
            _recipes.Add(recipe);
            for (var bytes = _recipes.Sum(r => r.Bytes); bytes > MostBytes && _recipes.Count > 1; )
            {
                bytes -= _recipes[0].Bytes;
                _recipes[0].Forget();
                _recipes.RemoveAt(0);
            }
        }
    }
}
