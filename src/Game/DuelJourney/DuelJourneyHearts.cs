using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the remaining and the lost lives of the journey.</summary>
public sealed class DuelJourneyHearts : Component
{
    public StateSwitch HeartTemplate = null!;

    private readonly List<StateSwitch> _hearts = [];

    public void Show(DuelJourneyLocalState state) => Show(state.LivesLeft, state.LivesTotal);

    /// <param name="inDanger">Whether the last heart should pulse, because it is at stake.</param>
    public void Show(int left, int total, bool inDanger = false)
    {
        while (_hearts.Count < total)
        {
            _hearts.Add(HeartTemplate.SceneObject.Clone(HeartTemplate.SceneObject.Parent).GetComponent<StateSwitch>()!);
        }

        for (int i = 0; i < _hearts.Count; i++)
        {
            _hearts[i].SafeSetActive(i < total);
            _hearts[i].State = i >= left ? "empty" : inDanger && i == left - 1 ? "danger" : "full";
        }
    }

    /// <summary>Animates the loss of a heart.</summary>
    public void Lose(int left)
    {
        if (left < _hearts.Count)
        {
            _hearts[left].State = "lost";
        }
    }
}
