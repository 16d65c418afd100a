using Zerin.FeatureServices.V1.Interfaces;

namespace Zerin.FeatureServices.V1.Events;

public delegate void FeatureCompleted(IFeatureHandler sender, FeatureCompletedEventArgs e);
