/*
 * Animates a double door and the chest behind it. The steps follow each other as PlayInAnim,
 * PlayOpenAnim, OpenChest and PlayOutAnim, and the caller awaits each task before the next step.
 * Show sets a fixed state at any point, and PlayInAnim uses it to start from a closed door.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A door of the temple, and the treasury behind it with its chest.</summary>
public sealed class TempleDoorUI : Component
{
    private const float OpenAngle = 82;
    private const float OpenSeconds = 1.1f;

    public ClipPlayer Motion = null!;
    public RectTransform Left = null!;
    public RectTransform Right = null!;
    public ClipPlayer Chest = null!;
    public SceneObject Closed = null!;
    public SceneObject Opened = null!;
    public Particles Glitter = null!;

    /// <summary>Shows the door without animation.</summary>
    public void Show(bool isOpen)
    {
        // PlayOutAnim deactivates the object, so it has to be activated again for the next door.
        SceneObject.SetActive(true);
        Motion.Reset();
        Chest.Reset();
        // A turn that is still running would otherwise move the wings away from the angles set
        // below.
        Left.KillTweens();
        Right.KillTweens();
        Left.LocalAngles = new Vector3(0, isOpen ? OpenAngle : 0, 0);
        Right.LocalAngles = new Vector3(0, isOpen ? -OpenAngle : 0, 0);
        Closed.SetActive(!isOpen);
        Opened.SetActive(isOpen);
    }

    public Task PlayInAnim()
    {
        Show(isOpen: false);
        return Motion.Play("in").Ended;
    }

    /// <summary>Opens the door. The chest behind it trembles.</summary>
    public async Task PlayOpenAnim()
    {
        ServiceLocator.Sound.PlayClip("StoneDoor");
        Chest.Play("wait");
        Left.TurnTo(new Vector3(0, OpenAngle, 0), OpenSeconds).Ease(Ease.InOutSine);
        // Both wings take equally long, so waiting for the right one covers the left one too.
        await Right.TurnTo(new Vector3(0, -OpenAngle, 0), OpenSeconds).Ease(Ease.InOutSine).Ended;
    }

    public void OpenChest()
    {
        ServiceLocator.Sound.PlayClip("ChestOpen");
        Closed.SetActive(false);
        Opened.SetActive(true);
        Chest.Play("open");
        Glitter.Play();
    }

    /// <summary>Moves the camera through the door.</summary>
    public async Task PlayOutAnim()
    {
        await Motion.Play("out").Ended;
        // The screen may be gone by the time the clip ends.
        if (!IsDestroyed)
        {
            SceneObject.SetActive(false);
        }
    }
}
