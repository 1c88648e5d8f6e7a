using Studio.Engine;

namespace Studio.Game;

/// <summary>Marks where the next piece can be built, and whether the player can pay for it.</summary>
public sealed class TaskWorldMarkerObject : TaskWorldObject
{
    public SceneObject CanCompleteIndicator = null!;

    public int TaskEtid { get; private set; }

    public void Setup(int taskEtid)
    {
        TaskEtid = taskEtid;
        UpdateUI();
    }

    public void UpdateUI() => CanCompleteIndicator.SetActive(ServiceLocator.Task.CanTaskBeCompleted(TaskEtid));

    private void OnClicked() => GetComponentInParent<TaskWorldController>()?.ClickMarker(TaskEtid);
}
