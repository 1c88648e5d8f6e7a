namespace Studio.Game;

/// <summary>A dialog with its own type of parameters.</summary>
public abstract class BaseDialog<TParams> : BaseDialog
    where TParams : BaseDialogParams
{
    protected TParams Parameters => (TParams)BaseParameters;
}
