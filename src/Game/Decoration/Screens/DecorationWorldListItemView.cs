using Studio.Engine;

namespace Studio.Game;

/// <summary>A world in the list of all: a picture of it, and how far it is built.</summary>
public sealed class DecorationWorldListItemView : Component
{
    /// <summary>"active", "completed" or "locked".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>The world as it is now, while the player builds it.</summary>
    public TaskWorldView TaskWorldPreview = null!;

    /// <summary>The world as it will be, or is.</summary>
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
