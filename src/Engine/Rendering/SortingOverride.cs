namespace Studio.Engine;

/// <summary>Takes an object and everything below it out of the normal drawing order: it is drawn above everything with a lower order.</summary>
public sealed class SortingOverride : Component
{
    [field: TemplateField] public int Order { get; set => Set(ref field, value, static node => node.Scene?.MarkChanged(null)); } = 1;

    protected internal override void OnEnable()
    {
        SceneObject.Scene!.Lifted.Add(this);
        // The cached pictures around it must now be drawn without the object, or with it.
        SceneObject.Parent?.MarkChanged();
        SceneObject.Scene.MarkChanged(null);
    }

    protected internal override void OnDisable()
    {
        SceneObject.Scene!.Lifted.Remove(this);
        SceneObject.Parent?.MarkChanged();
        SceneObject.Scene.MarkChanged(null);
    }
}
