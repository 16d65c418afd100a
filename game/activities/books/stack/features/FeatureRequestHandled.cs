using Zerin.FeatureServices.V1.Interfaces;

namespace Zerin.FeatureServices.V1.Events;

public delegate void FeatureRequestHandled(IFeatureService sender, FeatureRequestHandledEventArgs e);
