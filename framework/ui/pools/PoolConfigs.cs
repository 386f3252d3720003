using Engine;

namespace OrrisKit;

/// <summary>How many copies of one template are kept ready.</summary>
/// <param name="InitialTemplatesChunkSize">Made when the template's pool is created.</param>
/// <param name="LoadingAdditionalTemplatesChunkSize">Made each time the pool has run dry.</param>
public sealed record PoolConfig(Template Template, int InitialTemplatesChunkSize, int LoadingAdditionalTemplatesChunkSize);

/// <summary>Sizes of the pools; templates without an entry take the base sizes.</summary>
public sealed record PoolConfigs
{
    public List<PoolConfig> Configs { get; init; } = [];

    public int BaseLoadingInitialTemplatesChunkSize { get; init; } = 1;

    public int BaseLoadingAdditionalTemplatesChunkSize { get; init; } = 4;

    public PoolConfig? GetPoolConfig(Template template) => Configs.Find(config => TemplateComparer.Instance.Equals(config.Template, template));
}
