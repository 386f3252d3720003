namespace OrrisKit;

public interface IRefreshable<in T>
{
    void Refresh(T newData);
}
