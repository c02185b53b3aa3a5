namespace Kestrune.Client.UI;

/// <summary>
/// Sets a parameter of the animator on the same node to a whole number whenever a state calls <c>ChangeInt</c>: to each
/// number in turn, or to a random one.
/// </summary>
public sealed class AnimatorIntChanger : Component
{
    public string intParamaterName { get; set; } = "";

    /// <summary>The highest number that the animator's parameter gets; the lowest is 0.</summary>
    public int maxValue { get; set; }

    public bool isRandom { get; set; }

    /// <summary>Whether to avoid the same random number twice in a row.</summary>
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
        // Chooses one of the other numbers, all with the same probability.
        var value = Random.Shared.Next(maxValue);
        return value < current ? value : value + 1;
    }
}
