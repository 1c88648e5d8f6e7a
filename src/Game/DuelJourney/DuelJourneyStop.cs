using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>An opponent on the path to the boss. Only the next one can be tapped.</summary>
public sealed class DuelJourneyStop : Component
{
    private const float SizeOfNext = 1.4f;

    /// <summary>"completed", "current" or "locked".</summary>
    public StateSwitch State = null!;

    /// <summary>The name of the bot's difficulty template.</summary>
    public StateSwitch Difficulty = null!;
    public RoundAvatar Avatar = null!;
    public TextLabel LevelLabel = null!;

    private string? _face;

    /// <summary>Called when the player taps the opponent, to start the duel.</summary>
    public Func<Task>? Chosen { get; set; }

    /// <param name="isOpen">Whether duels can currently be played.</param>
    public void Setup(int number, DuelJourneyLevel level, int progress, float way, bool isOpen)
    {
        State.State = number < progress ? "completed" : number == progress ? "current" : "locked";
        SceneObject.GetOrAddComponent<CanvasGroup>().BlocksTouches = isOpen && number == progress;
        Difficulty.State = ET.Get(level.DifficultyEtid) is { } bot ? ET.GetName(bot) : "";
        LevelLabel.Text = StringUtils.FormatNumber(number + 1);
        Transform.AnchoredPosition = DuelJourneyPath.At(way);
        Transform.LocalScale = new Vector3(DuelJourneyPath.ScaleAt(way) * (number == progress ? SizeOfNext : 1));
        if (_face != level.Icon)
        {
            _face = level.Icon;
            Avatar.Show(face => UIUtils.LoadCannedAvatarIcon(level.Icon, face)).WrapErrors();
        }
    }

    private Task OnClicked() => Chosen?.Invoke() ?? Task.CompletedTask;
}
