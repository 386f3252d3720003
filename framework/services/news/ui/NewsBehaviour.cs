/*
 * Builds the body of an article from pooled parts. Setup fills the top through BaseNewsBehaviour,
 * spawns one part for each usable component and marks the article as seen. Spawned parts are
 * remembered in a list, and go back to the pool before the next build or when the object is
 * disabled.
 */
using Engine;

namespace OrrisKit;

/// <summary>A whole article, put together from one template for each kind of part.</summary>
public sealed class NewsBehaviour(SceneObject parent, BaseNewsBehaviour baseNewsBehaviour, IReadOnlyList<NewsBehaviour.ComponentTemplate> componentTemplates)
    : AbstractNewsBehaviour
{
    internal readonly SceneObject _parent = parent;
    internal readonly BaseNewsBehaviour _baseNewsBehaviour = baseNewsBehaviour;
    internal readonly IReadOnlyList<ComponentTemplate> _componentTemplates = componentTemplates;

    /// <summary>
    /// The parts now borrowed from the pool, which have to be given back.
    /// </summary>
    private readonly List<ComponentBaseBehaviour> _spawnedComponents = [];

    /// <param name="ComponentBehaviour">Carries a <see cref="ComponentBaseBehaviour"/>.</param>
    public sealed record ComponentTemplate(NewsComponentType ComponentType, Template ComponentBehaviour);

    public override void Setup(News news)
    {
        _baseNewsBehaviour.Setup(news);
        _news = news;
        SpawnAllComponents();
        news.MarkSeen();
    }

    /// <summary>
    /// Starts by returning the former parts, so it can be called repeatedly without doubling the
    /// article.
    /// </summary>
    public void SpawnAllComponents()
    {
        ReturnAllComponents();
        if (_news?.Data?.Components == null)
        {
            Log.Error("News has no components");
            return;
        }

        foreach (var component in _news.Components)
            if (component.Type is not (NewsComponentType.HeaderGraphic or NewsComponentType.Unknown))
                SpawnComponent(component, _parent);
    }

    public void SpawnComponent(NewsComponent component, SceneObject parent)
    {
        // A kind without a template is logged and left out; the rest of the article still appears.
        if (GetComponentTemplate(component.Type)?.ComponentBehaviour.SpawnFromPool<ComponentBaseBehaviour>(parent) is not { } part)
        {
            Log.Warning($"Component behaviour not found {component.Type}");
            return;
        }

        // A pooled part may come back at any place among its siblings. Moving each to the end
        // keeps the order of the article.
        part.SceneObject.MakeLastSibling();
        _spawnedComponents.Add(part);
        part.Setup(component);
    }

    /// <summary>
    /// Where two templates serve the same kind, the first one wins.
    /// </summary>
    public ComponentTemplate? GetComponentTemplate(NewsComponentType componentType) =>
        _componentTemplates.FirstOrDefault(template => template.ComponentType == componentType);

    public void ReturnAllComponents()
    {
        foreach (var part in _spawnedComponents)
            part.ReturnToPool();
        // Emptied at once, so that no part is returned twice.
        _spawnedComponents.Clear();
    }

    /// <summary>
    /// After being hidden the article is empty and needs Setup or SpawnAllComponents before it is
    /// shown again.
    /// </summary>
    protected override void OnDisable() => ReturnAllComponents();
}

/// <summary>A part of an article on the screen.</summary>
public abstract class ComponentBaseBehaviour : Component
{
    /// <summary>
    /// Parts are reused, so an implementation has to replace whatever an earlier component left
    /// behind.
    /// </summary>
    public abstract void Setup(NewsComponent component);
}

/// <summary>Marks an object as a part of the news; it does nothing by itself.</summary>
public sealed class NewsComponentBehaviour : Component;
