namespace Studio.Game;

/// <summary>The purses that a game has on its screens, oldest first: rewards look here for the one that they fly to.</summary>
public sealed class ResourceWidgets
{
    private readonly List<ResourceWidget> _widgets = [];

    /// <summary>Those of the running game, if there is one.</summary>
    public static ResourceWidgets? Current => GameApp.CurrentOrNull?.Services.Own<ResourceWidgets>();

    public void Add(ResourceWidget widget) => _widgets.Add(widget);

    public void Remove(ResourceWidget widget) => _widgets.Remove(widget);

    /// <summary>The first one in sight that shows a resource.</summary>
    public ResourceWidget? Find(int resourceEtid) => _widgets.Find(widget => widget.IsActiveAndEnabled && widget.ResourceEtid == resourceEtid);
}
