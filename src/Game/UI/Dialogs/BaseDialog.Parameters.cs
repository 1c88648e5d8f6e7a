namespace Studio.Game;

/// <summary>A dialog with parameters of its own.</summary>
public abstract class BaseDialog<TParams> : BaseDialog
    where TParams : BaseDialogParams
{
    protected TParams Parameters => (TParams)BaseParameters;
}
