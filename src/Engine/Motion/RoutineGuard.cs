namespace Studio.Engine;

/// <summary>Stops the routines of its object when it is deactivated.</summary>
internal sealed class RoutineGuard : Component
{
    protected internal override void OnDisable()
    {
        var owner = SceneObject;
        App.Routines.StopAll(component => ReferenceEquals(component.OwnerOrNull, owner));
    }
}
