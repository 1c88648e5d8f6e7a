namespace Studio.Engine;

/// <summary>Ends the routines of its object when that is switched off.</summary>
internal sealed class RoutineGuard : Component
{
    protected internal override void OnDisable()
    {
        var owner = SceneObject;
        App.Routines.StopAll(component => ReferenceEquals(component.OwnerOrNull, owner));
    }
}
