namespace Kestrune.Client.UI;

/// <summary>
/// Gives the animator beside it another whole number whenever one of its states calls <c>ChangeInt</c>: the next one, or any. Where the
/// state goes on to may depend on it.
/// </summary>
public sealed class AnimatorIntChanger : Component
{
    public string intParamaterName { get; set; } = "";

    /// <summary>After it comes 0 again.</summary>
    public int maxValue { get; set; }

    public bool isRandom { get; set; }

    /// <summary>Chance never gives the same number twice in a row.</summary>
    public bool dontRandomizeToSameValue { get; set; }

    protected override void OnCreate()
    {
        var animator = Node.GetOrAdd<Animator>();
        animator.On("ChangeInt", () => animator.Set(intParamaterName, Change((int)animator.Get(intParamaterName))));
    }

    private int Change(int current) => isRandom ? HandleRandomValue(current) : HandleLoopingBehaviour(current);

    private int HandleLoopingBehaviour(int current) => current < maxValue ? current + 1 : 0;

    private int HandleRandomValue(int current)
    {
        if (!dontRandomizeToSameValue || maxValue == 0 || current > maxValue)
            return Random.Shared.Next(maxValue + 1);
        // One of the others, all of them alike.
        var value = Random.Shared.Next(maxValue);
        return value < current ? value : value + 1;
    }
}
