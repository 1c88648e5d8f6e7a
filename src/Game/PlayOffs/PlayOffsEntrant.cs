/*
 * Shows one side of a bracket match: name, picture, score and the marks for winner and player.
 * Show and ShowFace set Player, which the marks and the dimming read through IsMe, so the face has
 * to be set before a result. ShowResult puts a result up at once, while PopScore and PopWinnerMark
 * reveal it in animated steps whose tasks can be awaited.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the two players in a match of the bracket.</summary>
public sealed class PlayOffsEntrant : Component
{
    private const float BumpDuration = 0.3f;
    private const float BumpOvershoot = 1.3f;
    private const float LostAlpha = 0.5f;

    public CanvasGroup Group = null!;
    public RoundAvatar Avatar = null!;
    public TextLabel NameLabel = null!;
    public SceneObject ScoreContainer = null!;
    public TextLabel ScoreLabel = null!;

    /// <summary>Marks the winner.</summary>
    public SceneObject WinnerLabel = null!;

    /// <summary>Marks the player.</summary>
    public SceneObject MeMark = null!;

    /// <summary>Marks the player who has lost.</summary>
    public SceneObject MeLostMark = null!;

    public PlayOffsName Player { get; private set; } = new("", null, IsMe: false);

    public bool IsMe => Player.IsMe;

    public int Score { get; private set; }

    /// <summary>Shows the player without a result.</summary>
    public void Show(PlayOffsName player)
    {
        // The face comes first because HideResult reads IsMe from the new Player.
        ShowFace(player);
        HideResult();
    }

    /// <summary>Shows name and picture, and leaves the result unchanged.</summary>
    public void ShowFace(PlayOffsName player)
    {
        NameLabel.Text = player.Name;
        Avatar.SceneObject.SetActive(player.Profile is not null);
        // Compares with the profile shown before, so Player may only be replaced afterwards. An
        // unchanged picture isn't shown again.
        if (player.Profile is { } profile && profile != Player.Profile)
        {
            Avatar.Show(profile);
        }

        Player = player;
    }

    public void HideResult()
    {
        Score = 0;
        ResetScales();
        ShowMarks(hasLost: false);
        ScoreContainer.SetActive(false);
        WinnerLabel.SetActive(false);
        Group.Alpha = 1;
    }

    /// <summary>Shows the result. A score of 0 is hidden.</summary>
    public void ShowResult(int score, bool hasWon)
    {
        ResetScales();
        ShowScore(score);
        ShowMarks(hasLost: !hasWon);
        WinnerLabel.SetActive(hasWon);
        // Dims a beaten opponent to half, but never the player, who gets MeLostMark instead.
        Group.Alpha = hasWon || IsMe ? 1 : LostAlpha;
    }

    /// <summary>Animates the score.</summary>
    public Task PopScore(int score)
    {
        ShowScore(score);
        // A score of 0 has its container hidden, so there is nothing to wait for.
        return score > 0 ? Bump(ScoreContainer) : Task.CompletedTask;
    }

    public Task PopWinnerMark()
    {
        WinnerLabel.SetActive(true);
        return Bump(WinnerLabel);
    }

    private static Task Bump(SceneObject target)
    {
        // Grows from nothing to 1.3 in 0.18 s, then settles at 1 in 0.12 s.
        target.Transform.LocalScale = default;
        return new Sequence()
            .Append(target.Transform.ScaleTo(BumpOvershoot, 0.6f * BumpDuration).Ease(Ease.OutQuad))
            .Append(target.Transform.ScaleTo(1, 0.4f * BumpDuration).Ease(Ease.InOutQuad))
            .Ended;
    }

    private void ShowMarks(bool hasLost)
    {
        MeMark.SetActive(IsMe && !hasLost);
        MeLostMark.SetActive(IsMe && hasLost);
    }

    private void ShowScore(int score)
    {
        Score = score;
        ScoreLabel.Text = StringUtils.FormatNumber(score);
        ScoreContainer.SetActive(score > 0);
    }

    private void ResetScales()
    {
        foreach (var target in new[] { ScoreContainer, WinnerLabel })
        {
            // A bump still running would overwrite the scale set below.
            target.Transform.KillTweens();
            target.Transform.LocalScale = new(1);
        }
    }
}
