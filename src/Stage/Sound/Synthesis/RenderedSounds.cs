namespace Kestrune.Stage;

/// <summary>
/// Keeps what was rendered within one budget: sounds that weren't wanted for longest are forgotten first, and rendered
/// anew when they are wanted again.
/// </summary>
internal sealed class RenderedSounds
{
    private const long MostBytes = 80_000_000;

    /// <summary>The longest unused first.</summary>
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
