using Studio.Engine;

namespace Studio.Game;

/// <summary>A world in the gallery, with a picture and its progress.</summary>
public sealed class DecorationWorldListItemView : Component
{
    /// <summary>"active", "completed" or "locked".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>The current state of the world that the player is building.</summary>
    public TaskWorldView TaskWorldPreview = null!;

    /// <summary>The finished world.</summary>
    public Picture CompletedImage = null!;
    public ProgressBar ProgressBar = null!;
    public TextLabel NameLabel = null!;

    public void Setup(DecorationWorldTuning world)
    {
        int etid = world.TaskWorldEtid;
        bool isComplete = DecorationWorlds.IsComplete(etid);
        bool isActive = !isComplete && world == DecorationWorlds.Current;
        StateSwitch.SetState(isComplete ? "completed" : isActive ? "active" : "locked");
        if (isActive)
        {
            TaskWorldPreview.SetupPreview(etid).WrapErrors();
        }
        else
        {
            CompletedImage.IsGrey = !isComplete;
            UIUtils.SetSprite(CompletedImage, world.CompletedGalleryImage).WrapErrors();
        }

        var (built, total) = DecorationWorlds.GetProgress(etid);
        ProgressBar.Setup(built, total);
        NameLabel.Text = DecorationWorlds.NameOf(etid);
    }
}
